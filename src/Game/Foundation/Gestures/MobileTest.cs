using Engine;

/// <summary>Switches the test of touch input, and shows whether it is on.</summary>
public class MobileTest : Component
{
    public static bool IsMobileTestOn;

    public Text Text;

    static MobileTest() => World.OnNewWorld(() => IsMobileTestOn = false);

    public bool IsTestOn
    {
        get;
        set
        {
            field = IsMobileTestOn = value;
            Text.Content = $"Mobile input test is {(value ? "ON" : "OFF")}";
        }
    }

    [Operation]
    public void SwitchTest() => IsTestOn = !IsTestOn;

    protected override void OnCreated() => IsTestOn = false;
}
