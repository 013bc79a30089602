using System.Numerics;
using Engine;
using Game.Delivery;
using GameCore;
using Meta.Story;

namespace Content;

/// <summary>Follows a level's tutorial in windows of all shapes: a message may neither hide what it speaks of nor what is to be clicked, and its words have to fit.</summary>
static class HintCheck
{
    /// <summary>Of the message's card, with the fine line along it.</summary>
    const float FrameWidth = 24;

    static readonly (int Width, int Height)[] shapes = [(960, 720), (1280, 720), (Stage.Widest, 720)];

    /// <param name="prepare">Runs before the level is set up.</param>
    public static List<string> Faults(LevelData level, Action<MainController>? prepare = null)
    {
        var (faults, seen, looks) = (new List<string>(), new HashSet<string>(), false);
        using var game = new HeadlessGame { Service = null, Save = PreparedSave.AtLevel(level.levelId) };
        game.AfterFrame = () =>
        {
            if (looks || game.World.Find<TutorialManager>() is not { Shown: { } step } tutor || !seen.Add(step.m_Text.Key))
                return;
            looks = true;
            game.WaitUntil(() => tutor.MessageBox.Alpha == 1);
            foreach (var (width, height) in shapes)
            {
                game.World.Resize(width, height);
                // The camera, the HUD and the message follow one after the other.
                game.Run(5 * HeadlessGame.Frame);
                faults.AddRange(FaultsIn(tutor, step).Select(fault => $"step {step.m_Text.Key} at {width}×{height}: {fault}"));
            }
            looks = false;
        };
        game.StartLevel(level, prepare);
        return faults;
    }

    /// <summary>What scripted scenes say has to fit each form of the message: which one it takes depends on the window.</summary>
    public static IEnumerable<string> Faults(SceneObject tree)
    {
        foreach (var frame in tree.FindAll<MessageBoxFrame>(inactiveToo: true).Where(frame => !frame.m_TutorialText.IsEmpty))
            for (var form = 0; form < frame.m_MessageBox.m_Forms.Length; form++)
            {
                frame.m_MessageBox.Take(form);
                foreach (var fault in FaultsIn(frame.m_MessageBox, frame.m_TutorialText))
                    yield return $"message {frame.m_TutorialText.Key}, form {form}: {fault}";
            }
    }

    static IEnumerable<string> FaultsIn(TutorialManager tutor, TutorialData step)
    {
        var sights = new List<Rect>();
        tutor.Vignette.AddLit(sights);
        var cells = tutor.RealTable.ListedTable.Where(cell => cell.getCollider.Enabled).Select(cell => cell.getCollider.Bounds);
        var lit = sights.Select(sight => Bounds.FromCorners(new(sight.Min, 0), new(sight.Max, 0)));
        var shown = cells.Concat(lit).ToList();
        var parts = tutor.MessageBox.SceneObject.FindAll<Image>().Select(part => part.Bounds);
        if (parts.Any(part => shown.Exists(sight => Overlap(part, sight))))
            yield return "the message hides what it is about";
        foreach (var fault in FaultsIn(tutor.MessageBox, step.m_Text))
            yield return fault;
    }

    static IEnumerable<string> FaultsIn(TutorialMessageBox box, LocalizedString text)
    {
        var label = box.m_Words.SceneObject.Get<Text>()!;
        var frame = new Vector2(FrameWidth);
        var paper = new Rect(box.Rectangle.LocalRect.Min + frame - box.m_Words.AnchoredPosition, box.Rectangle.Size - 2 * frame);
        foreach (var language in TranslationManager.AvailableLanguages)
        {
            TranslationManager.SetLanguage(language, autoSave: false);
            label.Content = text;
            if (LayoutCheck.FaultIn(label, paper) is { } fault)
                yield return $"in {LanguageConvertor.GetLanguage(language)} {fault}";
        }
        TranslationManager.SetLanguage(PlatformLanguage.English, autoSave: false);
        label.Content = text;
    }

    static bool Overlap(Bounds one, Bounds other)
    {
        const float tolerance = 0.02f;
        var shared = Vector3.Min(one.Max, other.Max) - Vector3.Max(one.Min, other.Min);
        return shared.X > tolerance && shared.Y > tolerance;
    }
}
