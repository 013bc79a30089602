using System.Collections;
using Engine;
using Game.Ui;

namespace Interfaces;

/// <summary>Keeps a rectangle clear of the notch, on whichever side the device has it.</summary>
public class IPhoneXField : Component
{
    public Rectangle m_RectField;
    public float m_MinValue;

    /// <summary>The inset on the side of the notch.</summary>
    public float m_MaxValue = 80;

    /// <summary>Seconds between two looks at the device.</summary>
    public float m_CheckDelay = 0.025f;
    public SceneEvent<DeviceOrientation> m_OnOrientationChange = new();

    public bool isAlive { get; private set; }
    public DeviceOrientation orientation { get; private set; }

    [Operation]
    public void SetOrientation(DeviceOrientation orientation)
    {
        if (orientation == DeviceOrientation.LandscapeLeft)
            SimulateLeft();
        else
            SimulateRight();
    }

    [Operation] public void SimulateLeft() => Inset(m_MaxValue, m_MinValue);
    [Operation] public void SimulateRight() => Inset(m_MinValue, m_MaxValue);
    [Operation] public void Normalaize() => Inset(m_MinValue, m_MinValue);

    /// <summary>Tells each turn of the device. A second watch ends at once.</summary>
    public IEnumerator CheckForChange()
    {
        orientation = World.Device.Orientation;
        if (isAlive)
            yield break;
        var pause = Wait.Seconds(m_CheckDelay);
        for (isAlive = true; isAlive;)
        {
            var now = World.Device.Orientation;
            var isLying = now is DeviceOrientation.Unknown or DeviceOrientation.FaceUp or DeviceOrientation.FaceDown;
            if (!isLying && now != orientation)
            {
                orientation = now;
                m_OnOrientationChange.Raise(now);
            }
            yield return pause;
        }
    }

    protected override void OnEnabled() => StartRoutine(CheckForChange());

    protected override void OnDisabled()
    {
        isAlive = false;
        StopAllRoutines();
    }

    void Inset(float left, float right)
    {
        m_RectField.SetLeft(left);
        m_RectField.SetRight(right);
    }
}
