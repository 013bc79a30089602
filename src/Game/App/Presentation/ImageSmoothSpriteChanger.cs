using Engine;
using RorirIzido;

namespace Game.App;

/// <summary>Fades an image over to another sprite.</summary>
public sealed class ImageSmoothSpriteChanger : Component
{
    static readonly Sprite _sprite = new("Clear", new Texture("Clear", 1, 1), new(0, 0, 1, 1));

    public Image m_Image;

    // Sprites lie in atlases, each in a place of its own: so the coming one is an image too, not a second texture of the first.
    Image _coming;
    CTween _tween;

    Image Coming => _coming = _coming.IfAlive() ?? m_Image.SceneObject.AddChild("Coming", Rectangle.Filling())
        .Add(new Image(_sprite) { CatchesPointer = false, PreserveAspect = m_Image.PreserveAspect, Color = Color.Clear });

    public void SetSprite(Sprite target, float animationTime)
    {
        BreakAnimation(complete: true);
        Coming.Sprite = target;
        _tween = CTween.DoValue(animationTime, SetFadeValue).Of(this).AddListenerOnComplete(() =>
        {
            m_Image.Sprite = target;
            SetFadeValue(0);
        });
        _tween.Play();
    }

    public void BreakAnimation(bool complete) => _tween?.Destroy(complete);

    public float GetFadeValue() => Coming.Color.A;

    public void SetFadeValue(float value)
    {
        Coming.Color = m_Image.Color.WithAlpha(value);
        // The old one gives way late, so that what both cover never looks thin.
        m_Image.Color = m_Image.Color.WithAlpha(1 - value * value * value);
    }

    protected override void OnStarted() => m_Image.Sprite = m_Image.Sprite.IfAlive() ?? _sprite;

    protected override void OnDestroyed() => BreakAnimation(complete: false);
}
