using System;
using System.Globalization;
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>The counter of one balance. It counts up or down to each new count that the balance tells.</summary>
public abstract class CurrencyViewPanel<T> : ViewValuePanel where T : Currency
{
    /// <summary>What flies in arrives for so long.</summary>
    const float EarnTime = 0.45f;

    const float SpendTime = 0.3f;

    public Text m_CountText;

    bool _initialized;
    Guid _countChangeTweenID;

    // The wallet may be replaced meanwhile by a copy from the cloud.
    T followed;

    public override bool IsCounting => CTween.IsInProgress(_countChangeTweenID);

    public T CurrencyData => Wallet.GetCurrency<T>();

    public string CountString
    {
        set
        {
            if (m_CountText != null)
                m_CountText.Content = value;
        }
    }

    public void SetCurrencyCountLabel(int count) => CountString = count.ToString(CultureInfo.InvariantCulture);

    public override void Initialize()
    {
        if (_initialized)
            return;
        _initialized = true;
        base.Initialize();
        followed = CurrencyData;
        // What was flying to the counter of an earlier scene has come to its end with that.
        followed.UpdateViewedCount();
        SetCurrencyCountLabel(followed.Count);
        followed.OnCurrencyCountChange += OnCurrencyCountChange;
        followed.OnInvalidTrade += OnInvalidTrade;
        if (m_Button == null)
            return;

        m_Button.OnClick = new();
        m_Button.OnClick.Add(OnButtonClick);
    }

    public override void OnInterfaceFocus(bool focus)
    {
        base.OnInterfaceFocus(focus);
        if (focus)
            SetCurrencyCountLabel(CurrencyData.ViewedCount);
    }

    public override void ForceDestroy()
    {
        base.ForceDestroy();
        followed?.OnCurrencyCountChange -= OnCurrencyCountChange;
        followed?.OnInvalidTrade -= OnInvalidTrade;
    }

    protected virtual void OnCurrencyCountChange(int oldCount, int newCount)
    {
        // Counts beyond some millions don't fit a float, so only the part of the way is one.
        var way = (double)newCount - oldCount;
        Tweening.Replace(ref _countChangeTweenID, () => Math.Abs(way) < 2
            ? CTween.Action(() => SetCurrencyCountLabel(newCount))
            : CTween.DoValue(way > 0 ? EarnTime : SpendTime, part => SetCurrencyCountLabel((int)Math.Round(oldCount + way * part))).SetEase(CTweenEase.EaseOutCirc));
    }

    /// <summary>A spend was refused.</summary>
    protected abstract void OnInvalidTrade(int trySpend, string message);

    protected abstract void OnButtonClick();

    protected override void OnDestroyed() => ForceDestroy();
}
