using Engine;
using Meta.Story;

namespace Content.Story;

/// <summary>Writes a scripted scene into a scene of the game: each <see cref="Then"/> is a step, whose frames play side by side.</summary>
sealed class Screenplay
{
    public Screenplay(ScenePlan scene, string name)
    {
        var holder = scene.Managers.SceneObject.AddChild(name);
        Behaviour = holder.Add<MetaMovieBehaviour>();
        Collection = holder.Add(new GameMovieAssetCollection { m_Collection = [Behaviour] });
    }

    public MetaMovieBehaviour Behaviour { get; }
    public GameMovieAssetCollection Collection { get; }

    public Screenplay Then(params IEnumerable<global::Meta.Story.Frame> frames)
    {
        var step = Behaviour.SceneObject.AddChild($"Step {Behaviour.Count + 1}");
        Behaviour.m_Moveis.Add(step.Add(new GameMovie { m_Frames = [.. frames.Select(frame => step.Add(frame))] }));
        return this;
    }

    public Screenplay Wait(float seconds) => Then(new IntervalFrame { m_Interval = seconds });

    /// <param name="operation">A method marked as one, of an object of the scene.</param>
    public Screenplay Call(Action operation)
    {
        var frame = new SceneEventFrame();
        frame.m_Event.Bind(operation);
        return Then(frame);
    }

    public Screenplay Tell(DialogWizard wizard, string file, string moment) => Then(new DialogWizardFrame { m_Player = wizard, m_Dialog = Script.Dialog(file, moment) });
}
