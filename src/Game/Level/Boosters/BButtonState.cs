namespace GameCore;

/// <summary>How the button of a booster looks.</summary>
public enum BButtonState
{
    /// <summary>Chosen.</summary>
    Active = 0,
    Inactive = 1,
    Empty = 2,
    Unlimited = 3,
}
