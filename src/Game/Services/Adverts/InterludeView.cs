using System;
using Engine;

namespace Game.Services;

public sealed class InterludeView : Component
{
    public void Play(Action<bool> onEnd) => onEnd(false);
}
