using System.Collections;
using Engine;
using Game.Foundation;

namespace Game.Ui;

/// <summary>A glow that goes round with the edge of an image's fill, and narrows as that grows.</summary>
public class VortexGlow : Component
{
    public Image target;

    protected override void OnFrame()
    {
        if (target == null)
            return;
        Transform.Rotation = Angles.ToRotation(new(0, 0, 180 - 360 * target.FillAmount));
        Transform.LocalScale = new(1 - target.FillAmount / 2, 1, 1);
    }
}

/// <summary>A hand that jumps as a clock's does.</summary>
public class ClockRotator : Component
{
    /// <summary>Its own object, unless another is given.</summary>
    public Transform m_RotationBody;

    /// <summary>Degrees of a jump, and seconds between two.</summary>
    public float m_RotationValue = 30, m_RotationTime = 0.2f;
    public bool m_IsActive = true;

    Routine rotation;

    [Operation]
    public void Play()
    {
        m_IsActive = true;
        if (rotation is not { IsRunning: true })
            rotation = StartRoutine(Rotation());
    }

    [Operation] public void Stop() => m_IsActive = false;

    protected override void OnEnabled()
    {
        if (m_IsActive)
            Play();
    }

    protected override void OnDisabled() => rotation?.Stop();

    IEnumerator Rotation()
    {
        var (body, pause) = (m_RotationBody.IfAlive() ?? Transform, Wait.Seconds(m_RotationTime));
        while (m_IsActive)
        {
            body.SetLocalZAngle(body.LocalAngles.Z + m_RotationValue);
            yield return pause;
        }
    }
}

/// <summary>Turns the image of its object slowly.</summary>
public class Shining : Component
{
    /// <summary>Degrees a second.</summary>
    public float m_Speed = 5;

    Image m_Shining;

    protected override void OnStarted() => m_Shining = Get<Image>();

    protected override void OnFrame() => m_Shining.IfAlive()?.Transform.SetLocalZAngle(Transform.LocalAngles.Z + m_Speed * World.Time.Delta);
}
