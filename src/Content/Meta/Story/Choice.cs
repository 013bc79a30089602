using Engine;
using Game.Ui;
using Meta.Story;

namespace Content.Story;

/// <summary>The window in which the player chooses how the story goes on.</summary>
static class Choice
{
    const string Path = "Windows/Choice";

    public static InteractiveActionWizard AddTo(ScenePlan scene) =>
        scene.AddPart(new InteractiveActionWizard { m_Loader = Stage.Loader(Path), m_Parent = scene.Windows.Rectangle });

    [Asset(Path)]
    public static SceneObject Window()
    {
        var frame = Frame.Of<DirectionPopup>(Texts.UiGeneral.Story.Choice.Title, 620, 470, closes: false);
        frame.Host(Characters.Tamsin);
        var view = frame.Root.Add(new InteractiveActionView
        {
            m_Phrase = Texts.UiGeneral.Story.Choice.Question,
            m_Parent = frame.Body.Line(frame.Width, 240, y: -56, spacing: 26).Rectangle,
        });
        view.m_ButtonSample = Option(view.m_Parent.SceneObject);
        view.m_OnSetPhrase.Bind(frame.Body.Label("", TypeSize.Body, frame.Width, 84, y: frame.Top - 42), nameof(Text.Content));
        view.m_OnOpen.Bind(frame.Window.OpenPanel);
        view.m_OnClose.Bind(frame.Window.ClosePanel);
        return frame.Root;
    }

    static InteractiveActionButton Option(SceneObject line)
    {
        var card = line.Paper(230, 230);
        var option = card.Add<InteractiveActionButton>();
        var button = card.Pressable();
        button.IsWeighty = true;
        button.OnClick.Bind(option.InvokeOnButtonClick);
        option.m_OnSetIcon.Bind(card.Icon(Art.Ui.IconCoin, 140, y: 24), nameof(Image.Sprite));
        option.m_OnSetLabel.Bind(card.Label("", TypeSize.Heading, 190, 44, y: -76).Bold(), nameof(Text.Content));
        return option.Hidden();
    }
}
