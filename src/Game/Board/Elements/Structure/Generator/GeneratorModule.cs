using System.Linq;
using Engine;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

/// <summary>Shows generators, with pictures of what they give.</summary>
public sealed class GeneratorModule : Module<GeneratorImagineModule>
{
    public SoundController sound;

    /// <summary>While it runs, no generator sounds.</summary>
    Tween soundSeq;

    protected override void Prepare(RealAttribute view, RealCell cell)
    {
        var generator = (GeneratorRealAttribute)view;
        generator.SetAttributeImages(Rules.GetWeightGroup(cell.coordinates).ConvertAll(entry => PictureOf(entry.attribute)));
        generator.SetSoundCallback(PlaySound);
    }

    static Sprite PictureOf(Attribute element) =>
        element.data.presentation_image.ElementAtOrDefault(element.subtype) ?? element.data.presentation_image.FirstOrDefault();

    public void PlaySound()
    {
        if (soundSeq.IsActive)
            return;
        sound.PlayIfAny();
        soundSeq = new Sequence().AppendInterval(0.5f);
    }
}
