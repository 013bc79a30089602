using System.Collections.Generic;
using System.Linq;

namespace RorirIzido;

partial class CTween
{
    /// <summary>Runs tweens of the plug-ins side by side, as one of the game's.</summary>
    public static CTweenGroup Group(IEnumerable<OvellPlugins.Tweens.CTween> cTweens) => new(cTweens.Select(tween => new PluginTween(tween)));

    sealed class PluginTween(OvellPlugins.Tweens.CTween tween) : CTween
    {
        public override float Duration() => tween.Duration();

        public override void Reset()
        {
            base.Reset();
            tween.Reset();
        }

        public override void Destroy(bool complete)
        {
            tween.Destroy(complete);
            base.Destroy(complete);
        }

        protected override bool Validate() => tween.MoveNext();
    }
}
