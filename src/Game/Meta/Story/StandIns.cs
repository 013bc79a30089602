using System;
using Engine;
using OvellPlugins.ContentManagement;
using RorirIzido;

namespace Meta.Story;

// The least that scenes need of the story, which is still to be built. Whoever builds one takes its type out of here.

public interface ICondition
{
    bool IsValid();
}

/// <summary>Once set, it stays so.</summary>
public interface ITrigger
{
    void SetTrigger();
    bool IsTriggered();
}

public interface IEventDialogStarter
{
    bool IsAvailable { get; }
    IContentLoader BackgroundLoader { get; }

    CTweenQueue DialogTween();
}

public class MetaMovieBehaviour : Component
{
    public CTweenQueue BuildMovie() => CTween.Queue();
}

public class DialogAsset : Record;

public class DialogWizard : Component
{
    public void RunDialog(DialogAsset dialog, Action onComplete) => onComplete?.Invoke();
}
