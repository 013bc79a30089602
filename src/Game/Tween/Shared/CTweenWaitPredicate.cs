using System;

#if PLUGINS
namespace OvellPlugins.Tweens;
#else
namespace RorirIzido;
#endif

/// <summary>Lasts while the predicate holds, which is asked at every step.</summary>
public class CTweenWaitWhilePredicate(Func<bool> predicate) : CTween
{
    protected Func<bool> ContinuePredicate = predicate;

    protected override bool Validate() => ContinuePredicate();
}

/// <summary>Lasts until the predicate holds, which is asked at every step.</summary>
public class CTweenWaitUntilPredicate(Func<bool> predicate) : CTween
{
    protected Func<bool> ContinuePredicate = predicate;

    protected override bool Validate() => !ContinuePredicate();
}
