using System;
using System.Collections.Generic;
using Engine;
using Game.Services;
using Meta.Hud;
using Meta.Management.Modules.RateUs;
using OvellPlugins.Patterns.Factory;

namespace Velmora.RateUs.WithAnswers;

/// <summary>What the two buttons mean at one point of a conversation. Each tells the point that follows; nothing at the end.</summary>
public record StateClickHandler(Func<StateClickHandler> Apply, Func<StateClickHandler> Decline);

/// <summary>First asks whether the player likes the game; then for a rating, or for a mail about what is wrong.</summary>
public class RateUsWithAnswersPresenter(IFactory<IRateUsDialogPanel> viewFactory, IRateUsLogic logic, IAnalyticsAdapter analytics)
    : RateUsPresenter(viewFactory, logic, analytics)
{
    public const string LIKE_YES = "like_yes", LIKE_LATER = "like_later", DISLIKE_YES = "dislike_yes", DISLIKE_LATER = "dislike_later";

    StateClickHandler _currentState;

    protected override void AfterInitialize()
    {
        if (View is not RateUsWithAnswersView view)
            return;
        view.SetDefaultState();
        _currentState = new(
            () => Ask(view.SetApplyState, LIKE_YES, LIKE_LATER, () => Addresses.Open(Contacts.Current.StorePage)),
            () => Ask(view.SetDeclineStatement, DISLIKE_YES, DISLIKE_LATER, () => SettingsWindow.OpenMailSender(Contacts.Current.SupportMail)));
    }

    protected override void OnApply() => _currentState = _currentState?.Apply();

    protected override void OnDecline() => _currentState = _currentState?.Decline();

    StateClickHandler Ask(Action show, string yes, string later, Action leave)
    {
        show();
        return new(() => Finish(Logic.RegisterApply, yes, leave), () => Finish(Logic.RegisterDecline, later, null));
    }

    StateClickHandler Finish(Action register, string answer, Action then)
    {
        register();
        Analytics.LogEvent(new("rate", new Dictionary<string, object> { ["answer"] = answer }));
        CloseView();
        then?.Invoke();
        return null;
    }
}

/// <summary>A refusal leads to the mail to the makers.</summary>
[Stored]
public class RateUsWithAnswerDeclineHandler : RateUsDeclineHandler
{
    public override void RegisterDecline(IRateUsLogic logic)
    {
        base.RegisterDecline(logic);
        SettingsWindow.OpenMailSender(Contacts.Current.SupportMail);
    }
}
