using System;
using System.Collections.Generic;
using System.Linq;
using DataManagement;
using Engine;
using Game.App;
using Interfaces.Meta;
using Meta.Core;
using Meta.Hud;
using Meta.Mail;
using OvellPlugins.ContentManagement;
using OvellPlugins.Patterns.Factory.Scene;
using Rewards;

namespace Meta.Management.Mail;

/// <summary>Fetches the player's letters, shows them one by one, gives what they bring and tells the service which were read.</summary>
public class MailManager : MetaManager, IVersionDependent
{
    public Transform m_PopupContaner;
    public ContentLoader m_WindowLoader;
    public MailBox m_MailBox;

    /// <summary>Outlives scenes: the game's start asks for it.</summary>
    static Queue<Letter> m_Letters;

    static Action onMailReceived;

    MailWindow window;
    RewardCollection currentRewardCollection;
    string currentLetterId;

    static MailManager() => World.OnNewWorld(() => (m_Letters, onMailReceived) = ([], null));

    public Version TargetVersion { get; } = new(1, 3, 0);
    public Version AppVersion => Globals.AppVersion;

    static PurchasingDataManager History => DataManager<PurchasingDataManager>.Data;

    public static void RequestMail() => UserProfile.GetUserMailById(ReceiveMail);

    public static void ReceiveMail(MailPack pack, bool success)
    {
        if (!success)
            return;
        m_Letters = new(pack?.GetAllLetters()?.Where(IsUnread).DistinctBy(letter => letter.ID) ?? []);
        if (m_Letters.Count > 0)
            onMailReceived?.Invoke();
    }

    public bool ValidateVersion() => TargetVersion <= AppVersion;

    [Operation]
    public void ForeceRequestMail() => RequestMail();

    public override void Initialize()
    {
        if (!ValidateVersion())
        {
            OvellLog.VersionMismatch(this);
            return;
        }
        m_MailBox.Initilize();
        m_MailBox.OnOpenWindowButtonClick += OpenWindow;
        onMailReceived += ActiveMailInterface;
        RequestMail();
    }

    public void ActiveMailInterface()
    {
        if (ValidateVersion() && window is not { IsActive: true })
            m_MailBox.ActiveMailInterface(m_Letters.Count(IsUnread));
    }

    public bool TryPeekLetter(out Letter letter)
    {
        while (m_Letters.TryDequeue(out letter))
        {
            if (!IsUnread(letter))
                continue;
            (currentLetterId, currentRewardCollection) = (letter.ID, letter.RewardCollection);
            return true;
        }
        return false;
    }

    public bool InitializeNextLetter()
    {
        if (!TryPeekLetter(out var letter))
            return false;
        window.SetLetterInterface(letter.ID, letter.Title, letter.Sender, letter.Body, letter.RewardCollection);
        return true;
    }

    public void ReadCurrentLetter()
    {
        // Another window covers the letter: it is answered when it comes back.
        if (currentRewardCollection == null || window is { IsActive: true, IsLeaving: true })
            return;
        var (id, rewards) = (currentLetterId, currentRewardCollection);
        (currentLetterId, currentRewardCollection) = (null, null);
        var gold = rewards.TryGetReward<GoldReward>(out var coins) ? coins.Count : 0;
        Gifts.Give(rewards, new() { Scene = "Meta", ReachValue = id, Reason = "mail", Amount = gold }, () =>
        {
            Profile.AddReaLetter(id);
            History.RegisterLetter(id);
        }, countersWait: true);
        // A letter without rewards is read by closing it; the next one waits in the box.
        if (!window.IsLeaving)
            window.ReceiveRewardsTween().AddListenerOnComplete(ShowNextOrClose).Play();
        else if (!m_Letters.Any(IsUnread))
            ReportReadMail();
    }

    protected override void OnActivate() => ActiveMailInterface();

    protected override void OnDestroyed() => onMailReceived -= ActiveMailInterface;

    // The history too: an answer that was on its way may bring a letter again after it was reported. What can't be read yet waits for an update.
    static bool IsUnread(Letter letter) =>
        !string.IsNullOrEmpty(letter?.ID) && Letters.HasTextOf(letter.Body) && !letter.IsLetterViewed() && !Profile.MailIsRead(letter.ID) && !History.LetterIsReceived(letter.ID);

    // The cloud gets their gifts first: a letter that the service counts as read comes to no other computer.
    static void ReportReadMail() => DataBase.CommitChanges(onComplete: isSent =>
    {
        if (!isSent)
            return;
        Profile.GetReadMail(out var reported);
        UserProfile.SendReadMail(success =>
        {
            if (!success)
                return;
            Profile.m_ReadMail.RemoveAll(reported.Contains);
            DataManager<Repository>.Save();
        });
    });

    void OpenWindow()
    {
        if (window == null)
        {
            window = new BehaviourFactory<MailWindow>(m_WindowLoader, m_PopupContaner).Create();
            window.IfAlive()?.OnApplyButtonClickCallback += ReadCurrentLetter;
            window.IfAlive()?.AddListener(Game.Ui.WindowManager.Window.CallbackType.OnClosed, ActiveMailInterface);
        }
        if (window is { IsActive: false } && InitializeNextLetter())
            window.OpenWindow();
    }

    void ShowNextOrClose()
    {
        if (m_Letters.Any(IsUnread))
        {
            window.OpenNextLetter(() =>
            {
                if (!InitializeNextLetter())
                    ShowNextOrClose();
            });
            return;
        }
        ReportReadMail();
        window.CloseWindow();
    }
}
