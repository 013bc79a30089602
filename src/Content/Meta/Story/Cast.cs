using System.Numerics;
using Engine;
using Meta.Story;

namespace Content.Story;

/// <summary>The characters as dialogs know them, and the view that shows any of them.</summary>
static class Cast
{
    [Asset("Story/Tamsin")] public static CharacterInfoAsset Tamsin() => Member("Tamsin", Texts.UiGeneral.Main.Character.TamsinOvell);
    [Asset("Story/Imola")] public static CharacterInfoAsset Imola() => Member("Imola", Texts.UiGeneral.Main.Character.ImolaBrecht);
    [Asset("Story/Alder")] public static CharacterInfoAsset Alder() => Member("Alder", Texts.UiGeneral.Main.Character.MrAlder);
    [Asset("Story/Carpenter")] public static CharacterInfoAsset Carpenter() => Member("Carpenter", Texts.UiGeneral.Main.Character.Carpenter);

    public static CharacterInfoAsset[] All => [Made.By(Tamsin), Made.By(Imola), Made.By(Alder), Made.By(Carpenter)];

    [Asset("Story/Looks")]
    public static DialogCharacterViewSettings Looks() =>
        new() { m_ActiveCharacterScale = 1, m_UnactiveCharacterScale = 0.9f, m_UnactiveCharacterColor = Color.Parse("#A497A6") };

    [Asset("Story/Pace")] public static DialogAnimationSettings Pace() => new() { m_SingleCharacterTypeDuration = 0.02f };

    /// <summary>A character from the hips up, standing on the object's place.</summary>
    public static DialogCharacterView View(this SceneObject parent, float height, bool isMirrored = false)
    {
        var made = parent.Box("Character", 0, 0);
        var nodding = made.Box("Nod", 0, 0);
        var skeleton = nodding.Figure(Characters.Tamsin, height, y: height / 2);
        skeleton.Transform.LocalScale *= new Vector3(isMirrored ? -1 : 1, 1, 1);
        var figure = nodding.Add(new CharacterFigure
        {
            m_Skeleton = skeleton, m_Slots = Characters.FaceSlots,
            m_Figures = [Made.By(Characters.Tamsin), Made.By(Characters.Imola), Made.By(Characters.Alder), Made.By(Characters.Carpenter)],
        });
        var view = made.Add<DialogCharacterView>();
        view.m_OnChangeCharacterEmotion.Bind(figure.Show);
        view.m_OnChangeCharacterHighlight.Bind(figure.Tint);
        view.m_OnChangeCharacterPosition.Bind(made.Rectangle, nameof(Rectangle.AnchoredPosition));
        view.m_OnChangeScale.Bind(made.Rectangle, nameof(Transform.LocalScale));
        view.m_OnSetFrontCharacterSibling.Bind(view.BringToFront);
        return view;
    }

    /// <summary>A character who stands alone, as beside a window, and whose face its owner can change.</summary>
    public static DialogCharacterWizard Character(this SceneObject parent, Func<CharacterInfoAsset> who, Mood mood, float height) => parent.Add(new DialogCharacterWizard
    {
        m_CharacterAsset = Made.By(who),
        m_StartEmotion = (int)mood,
        m_CharacterView = parent.View(height),
        m_CharacterSettings = Made.By(Looks),
        m_DialogSettings = Made.By(Pace),
        m_InitializeOnAwake = true,
        m_SetEmotionOnStart = true,
        m_ImmediateTransaction = true,
    });

    static CharacterInfoAsset Member(string name, TextKey shownName) => new()
    {
        Name = name,
        CharacterName = shownName,
        Emotions = [.. Enum.GetValues<Mood>().Select(Characters.NameOf).Select(mood => new EmotionReference { Name = mood, m_Avatar = Characters.Layer(name, $"mouth-{mood}") })],
    };
}
