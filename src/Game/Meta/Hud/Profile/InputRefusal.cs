using System;
using System.Numerics;
using Engine;

namespace Meta.Hud;

public static class InputRefusal
{
    static readonly Color red = Color.Parse("#E0242F");

    /// <summary>What was typed turns red, shakes and is gone.</summary>
    public static void Refuse(this InputField field, Action then = null)
    {
        var label = field.Label;
        if (field.Text == "" || label.Color == red)
            return;
        var (color, refused) = (label.Color, field.Text);
        label.Color = red;
        label.Transform.ShakePosition(0.4f, new Vector3(20, 0, 0), vibrations: 10, randomness: 0).WhenCompleted(() =>
        {
            label.Color = color;
            if (field.Text == refused)
                field.Text = "";
            then?.Invoke();
        });
    }
}
