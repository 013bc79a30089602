using System;
using Engine;
using Game.Foundation;
using Meta.Rooms;
using RorirIzido;

namespace Game.Events;

public class SpecialEventButtonInterfaceButton : RoomEventButton
{
    public ClipPlayer m_ScoreAnimation;
    public TextEvent m_OnScoreChanged = new();

    CTween showing;

    /// <summary>Nothing, and no call back, while the button is hidden.</summary>
    public void ShowAddedScore(int count, float delay, Action onComplete = null)
    {
        if (!SceneObject.Active)
            return;
        showing = ShowAddedScoreTween(count, onComplete).SetDelay(delay);
        showing.Play();
    }

    public CTween ShowAddedScoreTween(int count, Action onComplete = null) => AddedScore.Show(count, m_OnScoreChanged, m_ScoreAnimation, onComplete);

    protected override void OnDestroyed() => showing?.Destroy(false);
}

public class ViewSpecialBoltPanel : RoomEventCoinPanel<Currency.Bolt>
{
    protected override RoomType RoomType => RoomType.Special;
}
