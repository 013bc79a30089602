using System;
using Engine;
using Game.App;
using Game.Delivery;
using Game.Ui;
using GlobalExtentions.String;
using RorirIzido;

namespace Meta.Rooms;

/// <summary>Tells the player that something of a room is missing: once in a run with a connection, and once without.</summary>
public class FurnitureBundleRequestSceneModule : BaseSceneModuleBehaviour
{
    public FurnitureShopsManager m_FurnitureShopsManager;
    public InterfaceController m_InterfaceController;

    /// <summary>For a player who is offline.</summary>
    public WindowManager.Window m_BundleWindow;

    /// <summary>For one who is online.</summary>
    public WindowManager.Window m_InternetConnectionRestoredWindow;

    public Text m_BundleWindowText, m_InternetConnectionText;
    public Button m_ContinueButton, m_CancelReloadApplicationButton;
    public LocalizedString m_InternetConnectionString, m_ContinueString, m_ReloadString;

    /// <summary>For a room that no connection brings back.</summary>
    public LocalizedString m_DamageString;

    public override string Key => "room_bundles";

    public override bool NeedViewModule() =>
        m_FurnitureShopsManager.NeedToUpdateBundles && !(World.IsOnline ? Progress.InternetConnetctionPreview : Progress.ReloadApplicationPreview);

    public override void ViewModuleOnGameStart()
    {
        if (m_FurnitureShopsManager.IsRoomDamaged)
            Array.ForEach([m_BundleWindowText, m_InternetConnectionText], words => words.Translate(m_DamageString));
        if (World.IsOnline)
        {
            Progress.InternetConnetctionPreview = true;
            Show(m_InternetConnectionRestoredWindow, m_CancelReloadApplicationButton, m_ReloadString);
        }
        else
        {
            Progress.ReloadApplicationPreview = true;
            Show(m_BundleWindow, m_ContinueButton, m_ContinueString);
        }
    }

    /// <summary>Keeps a button from being used for some seconds, which it counts down.</summary>
    public void ButtonInactiveTimer(Button button, Text text, string label, int duration)
    {
        button.Interactable = false;
        var timer = new CTween.RealTimer(duration, 1) { OnComplete = () => (text.Content, button.Interactable) = (label, true) };
        timer.OnTimerTick += left => text.Content = left > 0 ? $"{label} ({MathF.Ceiling(left)})".Color("808080") : label;
        timer.Play();
    }

    protected override void OnInitialize() => m_InternetConnectionText.Translate(m_InternetConnectionString);

    void Show(WindowManager.Window window, Button button, string label)
    {
        if (!window.TryOpenWindow())
        {
            PopModule();
            return;
        }
        ButtonInactiveTimer(button, button.SceneObject.Find<Text>(inactiveToo: true), label, 0);
        m_InterfaceController.LockInterface(true);
        button.OnClick.Add(window.CloseWindow);
        window.AddListener(WindowManager.Window.CallbackType.OnClose, () =>
        {
            m_InterfaceController.LockInterface(false);
            PopModule();
        });
    }
}
