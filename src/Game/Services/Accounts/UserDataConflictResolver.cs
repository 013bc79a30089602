using System;
using DataManagement;
using Engine;
using Game.Delivery;
using Game.Ui;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using static DataManagement.UserProfile.Json;

namespace Game.Services;

/// <summary>The window in which the player chooses between the progress on this device, which comes first, and an account's.</summary>
public class UserDataConflictResolver : ConflictViewer<UserData, UserDataViewer>
{
    public ContentLoader m_DialogLoader;
    public WindowManager.Window m_Window;
    public Transform m_Placeholder;

    DialogWindow dialog;

    public void Open() => m_Window.OpenWindow();

    public void Close()
    {
        m_Window.CloseWindow();
        if (dialog != null)
            dialog.CloseWindow();
    }

    protected override UserDataViewer CreateViewer() => m_Sample.SceneObject.Clone(m_Placeholder.SceneObject).Get<UserDataViewer>();

    protected override void OnViewerSelect(int index, UserData data)
    {
        if (index == 0)
        {
            base.OnViewerSelect(index, data);
            Close();
            return;
        }
        if (dialog == null)
            dialog = new BehaviourFactory<DialogWindow>(m_DialogLoader, SceneObject.Parent.Transform).Create();
        if (dialog == null)
            return;
        dialog.onApply = new();
        dialog.onApply.Add(() =>
        {
            EngineLog.Info("Conflict Apply");
            Close();
            base.OnViewerSelect(index, data);
        });
        dialog.OpenWindow();
    }
}

/// <summary>Loads that window.</summary>
public class UserDataConflictManager : Component
{
    public ContentLoader m_ContentLoader;
    public Transform m_Parent;

    /// <summary>Calls back only when it could.</summary>
    public void Load(Action<UserDataConflictResolver> onLoaded) =>
        new BehaviourFactory<UserDataConflictResolver>(m_ContentLoader, m_Parent).CreateAsync((resolver, isMade) =>
        {
            if (isMade)
                onLoaded(resolver);
        });
}

/// <summary>The level and the wealth of one copy.</summary>
public class UserDataViewer : DataViewer<UserData>
{
    public LocalizedString m_LevelTranslate = new();
    public Text m_LabelText, m_LevelText, m_CrystalText, m_GoldText, m_SubTitle;

    public override void SetActive(bool isActive) => SceneObject.Active = isActive;

    protected override void ViewData(UserData data, string title, string subtitle)
    {
        (m_LabelText.Content, m_SubTitle.Content) = (title, subtitle);
        if (!data.GetUserData(out var copy))
        {
            EngineLog.Error("Can't get user data!");
            return;
        }
        if (copy.TryGetValue(typeof(Repository), out var profile))
            m_LevelText.Content = $"{m_LevelTranslate} {new Repository(profile).m_GameLevel}";
        if (!copy.TryGetValue(typeof(CurrencyDataManager), out var record))
            return;
        var wallet = new CurrencyDataManager(record);
        m_CrystalText.Content = $"{wallet.GetCurrencyCount<Currency.Cristal>()}";
        m_GoldText.Content = $"{wallet.GetCurrencyCount<Currency.Gold>()}";
    }
}
