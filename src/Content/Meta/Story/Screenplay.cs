using System.Numerics;
using Engine;
using Game.Delivery;
using Meta.Story;

namespace Content.Story;

/// <summary>Writes a scripted scene into a scene of the game: each <see cref="Then"/> is a step, whose frames play side by side.</summary>
sealed class Screenplay
{
    public Screenplay(ScenePlan scene, string name) : this(scene.Managers.SceneObject, name) { }

    /// <summary>For a movie that a template carries.</summary>
    public Screenplay(SceneObject parent, string name)
    {
        var holder = parent.AddChild(name);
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

    /// <inheritdoc cref="Call(Action)"/>
    public Screenplay Call<T>(Action<T> operation, T argument)
    {
        var frame = new SceneEventFrame();
        frame.m_Event.Bind(operation, argument);
        return Then(frame);
    }

    /// <summary>Waits while a property that is marked as an operation holds.</summary>
    public Screenplay While(Component owner, string property) => Then(new WaitForBooleanFrame
    {
        m_BooleanType = WaitForBooleanFrame.BooleanType.WaitWhile,
        m_TargetObject = owner.SceneObject,
        m_TargetComponent = owner.GetType().FullName,
        m_TargetBoolean = property,
    });

    /// <summary>Lights a button, points at it and waits for the tap. What the button does is the next step's to do.</summary>
    /// <param name="guide">Of the scene.</param>
    /// <param name="button">None when the game aims the movie.</param>
    /// <param name="direction">Of the arrow.</param>
    /// <param name="text">What is said meanwhile.</param>
    /// <param name="radius">Of the light.</param>
    /// <param name="place">Of the message.</param>
    public Screenplay Lead(Guide guide, Component? button, Vector2 direction, LocalizedString text, float radius = 0.55f, Vector2 place = default)
    {
        var path = button is null ? "" : Guide.PathOf(button);
        return Then(guide.Shield(true), guide.Darken(path, radius))
            .Then(guide.Point(path, direction), guide.Say(text, place), guide.AwaitTap(path))
            .Then(guide.Clear())
            .Then(guide.Shield(false));
    }

    /// <summary>The other one plays after this one, and can be aimed by itself.</summary>
    public Screenplay FollowedBy(Screenplay next)
    {
        Collection.m_Collection.Add(next.Behaviour);
        return this;
    }

    public Screenplay Tell(DialogWizard wizard, string file, string moment) => Then(new DialogWizardFrame { m_Player = wizard, m_Dialog = Script.Dialog(file, moment) });
}
