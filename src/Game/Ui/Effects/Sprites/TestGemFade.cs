using System.Numerics;
using Engine;
using RorirIzido;
using RorirIzido.Extentions;

namespace RarozUzod;

/// <summary>Slides a gem down and up while it fades, for those who write its shader.</summary>
public class TestGemFade : Component
{
    public const string FillModeKey = "_FillModeTop", FadeKey = "_Fade";

    public SpriteRenderer m_Renderer;
    public float TweenTime = 0.5f;

    Parameters Block;
    Vector3 StartPos, EndPos;

    [Operation]
    public void TestTween() => CTween.Group(
        Transform.DOMove(StartPos, EndPos, TweenTime).SetEase(CTweenEase.EaseInCirc).SetLoopType(CTweenLoop.PingPong),
        CTween.DoValue(TweenTime, fade => Block.Set(FadeKey, fade)).Of(this).SetEase(CTweenEase.EaseInCirc).SetLoopType(CTweenLoop.PingPong)).Play();

    protected override void OnStarted()
    {
        m_Renderer = m_Renderer.IfAlive() ?? SceneObject.GetOrAdd<SpriteRenderer>();
        Block = m_Renderer.Parameters;
        StartPos = Transform.Position;
        EndPos = Transform.Position - Vector3.UnitY;
    }
}
