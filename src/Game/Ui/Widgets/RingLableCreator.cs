using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using Game.Foundation;

namespace Game.Ui;

public enum TextAlignment { Left = 0, Center = 1, Right = 2 }

/// <summary>Lays a label out letter by letter, each an object of its own, along a line or a circle.</summary>
public class RingLableCreator : Component
{
    public string m_Text = "";
    public Text LetterSample;

    /// <summary>In the order in which they are read; whoever spawns them puts them here.</summary>
    public List<Text> Letters = [];
    public TextAlignment Aligment;
    public float CharSpacing = 10;

    /// <summary>More room after a blank.</summary>
    public float WordSpacing = 20;
    public float Radius = 1000;

    /// <summary>Degrees, to the left from the right.</summary>
    public float StartAngle;

    // For an owner that animates the letters.
    public float StartPosition = 0.65f, tween_time = 0.6f, step_delay = 0.06f, scale_overshoot = 3, move_overshoot = 1.6f;

    LocalPool m_LetterPool;

    /// <summary>Setting it makes no letters.</summary>
    public string Text { get => m_Text; set => m_Text = value; }

    public LocalPool LetterPool => m_LetterPool != null ? m_LetterPool : m_LetterPool = SceneObject.AddChild("Pool").Add<LocalPool>();

    public void SetSample() => LetterPool.SetSample(LetterSample.SceneObject);

    public Text SpawNewLetter(char letter)
    {
        SetSample();
        var made = LetterPool.Spawn();
        made.SetParent(SceneObject, keepWorld: false);
        made.Active = true;
        made.Transform.LocalPosition = Vector3.Zero;
        made.Transform.LocalScale = Vector3.One;
        made.Get<Text>().Content = letter.ToString();
        return made.Get<Text>();
    }

    /// <summary>Stands as many letters in a line as the text has.</summary>
    public void RecalculateTextPosition(string text, TextAlignment alignment)
    {
        if (string.IsNullOrEmpty(text))
            return;
        foreach (var (letter, middle) in Along(Letters[..text.Length], alignment))
            letter.Rectangle.AnchoredPosition = new(middle - Letters[0].Rectangle.Width / 2, 0);
    }

    /// <summary>Clockwise, with their tops outwards.</summary>
    public void RoundRecalculateTextPosition(TextAlignment alignment, float radius)
    {
        foreach (var (letter, middle) in Along(Letters ?? [], alignment))
        {
            var angle = StartAngle * Angles.Degree - middle / radius;
            letter.Rectangle.AnchoredPosition = radius * new Vector2(MathF.Cos(angle), MathF.Sin(angle));
            letter.Transform.SetLocalZAngle(angle / Angles.Degree + 270);
        }
    }

    protected override void OnEnabled() => SetSample();

    /// <summary>Each letter with the place of its middle, counted from the point that the label is aligned to.</summary>
    IEnumerable<(Text, float)> Along(List<Text> letters, TextAlignment alignment)
    {
        float Room(Text letter) => letter.Rectangle.Width + CharSpacing + (letter.Content == " " ? WordSpacing : 0);
        var start = -(letters.Sum(Room) - CharSpacing) * (int)alignment / 2;
        foreach (var letter in letters)
        {
            yield return (letter, start + letter.Rectangle.Width / 2);
            start += Room(letter);
        }
    }
}
