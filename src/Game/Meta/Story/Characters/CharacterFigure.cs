using System;
using System.Linq;
using Engine;
using Game.Ui;
using RorirIzido;
using RorirIzido.Extentions;

namespace Meta.Story;

/// <summary>
/// Shows a character as a figure that breathes and blinks. The picture of such a character's emotion is its mouth, which says
/// whose face it is and which.
/// </summary>
public class CharacterFigure : Component
{
    const float Nod = 0.97f;

    public Skeleton m_Skeleton;
    public SkeletonData[] m_Figures = [];

    /// <summary>The slots that have a part for each emotion.</summary>
    public string[] m_Slots = [];

    Guid nod;

    [Operation]
    public void Show(Sprite mouth, float time)
    {
        foreach (var figure in m_Figures)
            if (figure.Skins.SelectMany(skin => skin.Parts).FirstOrDefault(part => part.Sprite == mouth) is { } worn)
                Wear(figure, worn.Name, time);
    }

    [Operation] public void Tint(Color color) => m_Skeleton.Color = color;

    void Wear(SkeletonData figure, string emotion, float time)
    {
        if (m_Skeleton.Data != figure)
        {
            m_Skeleton.Data = figure;
            // Or all would blink at once.
            m_Skeleton.Track(0)?.Time = World.Random.Range(0f, 3f);
        }
        foreach (var slot in m_Slots)
            m_Skeleton.Show(slot, emotion);
        if (time > float.Epsilon)
            Tweening.Replace(ref nod, () => Transform.DOScale(new(1, Nod, 1), new(1), time).SetEase(CTweenEase.EaseOutBack));
    }
}
