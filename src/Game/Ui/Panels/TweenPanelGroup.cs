using System.Collections.Generic;
using System.Linq;
using RorirIzido;

namespace Game.Ui;

/// <summary>Opens and closes other panels, each after its own delay.</summary>
public class TweenPanelGroup : PopupPanel
{
    public struct DelayedPanelPair
    {
        public PopupPanel Panel;
        public float Delay;
    }

    public List<DelayedPanelPair> Panels = [];

    public override void Initialize() { }

    protected override CTween OnOpenEffects() => All(true);
    protected override CTween OnCloseEffects() => All(false);

    CTween All(bool open) => CTween.Group(Panels.Select(pair => pair.Panel.ActivationTween(open).SetDelay(pair.Delay)));
}
