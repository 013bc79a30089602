using System;
using Engine;
using Game.Ui;
using Meta.Story;

namespace Game.App;

/// <summary>A scene's way to play dialogs, and to give them the screen.</summary>
public sealed class DialogManager : MetaManager
{
    public DialogWizard m_DialogWizard;
    public string[] m_InterfaceCollectionKeys = [];
    public InterfaceTypeCollection m_InterfaceCollection = new();

    public override void Initialize() { }
    public override string[] GetInterfaceKeys() => m_InterfaceCollectionKeys;
    public override Type[] GetInterfaces() => m_InterfaceCollection.GetInterfaces();

    /// <summary>Calls back at once when there is nothing to play.</summary>
    public void RunDialog(DialogAsset dialogAsset, Action onComplete)
    {
        if (dialogAsset != null && m_DialogWizard != null)
            m_DialogWizard.RunDialog(dialogAsset, onComplete);
        else
            onComplete?.Invoke();
    }

    [Operation] public void SendPushDialogManagerCall() => SendPushManagerCall(this);
    [Operation] public void SendPopDialogManagerCall() => SendPopManagerCall();
}
