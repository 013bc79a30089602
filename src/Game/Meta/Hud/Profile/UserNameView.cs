/*
 * Writes the profile's name into a text each time the component is enabled.
 */
using Engine;

namespace Meta.Hud;

public class UserNameView : Component
{
    public Text m_UserNameText;

    protected override void OnEnabled() => m_UserNameText.Content = Profile.UserName;
}
