using Content.Story;
using Engine;
using Game.App;
using Game.Ui;
using Meta.Management.Modules.RateUs;
using Velmora.RateUs.LiveOps;

namespace Content.Hud;

/// <summary>Tamsin and Imola ask how the player likes the game.</summary>
static class RateUs
{
    const string Path = "Windows/RateUs";

    public static void AddTo(HomeScene home)
    {
        var wizard = home.AddPart(new RateUsWizard { m_ViewReference = Stage.Loader(Path), m_ViewParent = home.Windows.Transform });
        home.AddModule(new RateUsSceneModuleBehaviour { m_Wizard = wizard });
    }

    [Asset(Path)]
    public static SceneObject Window()
    {
        var window = Frame.Bare(new DirectionWindow { CloseOnFadeClick = false });
        var root = window.SceneObject;
        var floor = root.Box("Floor", 0, 0).Hang(0.5f, 0);
        const float figureHeight = 560, figureY = -50;
        var left = floor.Box("Left", 0, 0, -440, figureY).Character(Cast.Tamsin, Mood.Thinking, figureHeight);
        var right = floor.Box("Right", 0, 0, 400, figureY).Character(Cast.Imola, Mood.Calm, figureHeight);
        var bubble = floor.Plate(Art.Characters.Bubble, 540, 200, y: 500);
        var tail = bubble.Box("Tail", 0, 0);
        tail.Picture(Art.Characters.BubbleTail, 64, 190, -104).Transform.LocalScale = new(-1, -1, 1);
        var yes = floor.Button(null, Role.Main, 340, y: 270);
        var no = floor.Button(null, Role.Quiet, 300, 76, y: 170);
        yes.Name = "Yes";
        no.Name = "No";
        yes.IsWeighty = no.IsWeighty = true;

        var view = root.Add(new RateUsWithAnswersView
        {
            m_Window = window,
            m_DialogueTail = tail.Transform,
            m_LeftCharacterView = left,
            m_RightCharacterView = right,
            m_PlayerName = new CharacterNameReplace(),
            m_DefaultState = new()
            {
                LeftCharacterEmotion = (int)Mood.Thinking,
                Text = Texts.UiHome.Rate.Question,
                ApplyButtonText = Texts.UiHome.Rate.Yes,
                DeclineButtonText = Texts.UiHome.Rate.No,
                ImmediateAnimTransaction = true,
            },
            m_ApplyState = new()
            {
                LeftCharacterEmotion = (int)Mood.Happy,
                RightCharacterEmotion = (int)Mood.Happy,
                ActiveCharacter = 1,
                Text = Texts.UiHome.Rate.Liked,
                ApplyButtonText = Texts.UiHome.Rate.RateIt,
                DeclineButtonText = Texts.UiHome.Rate.Later,
            },
            m_DeclineState = new()
            {
                LeftCharacterEmotion = (int)Mood.Sad,
                RightCharacterEmotion = (int)Mood.Surprised,
                Text = Texts.UiHome.Rate.Disliked,
                ApplyButtonText = Texts.UiHome.Settings.Help,
                DeclineButtonText = Texts.UiHome.Rate.Later,
            },
        });
        view.m_OnSetText.Bind(bubble.Label("", 30, 464, 146, y: 4), nameof(Text.Content));
        view.m_OnApplyButtonTextChange.Bind(yes.Caption(), nameof(Text.Content));
        view.m_OnDeclineButtonTextChange.Bind(no.Caption(), nameof(Text.Content));
        yes.OnClick.Bind(view.Apply);
        no.OnClick.Bind(view.Decline);
        return root;
    }
}
