using Engine;
using GameCore;
using GameCore.Modules;
using static GameCore.InteractionType;

namespace Content.Board;

/// <summary>The coin of a room's event, which rides on a gem. No level names it: the event that runs puts it on the board.</summary>
sealed class EventCoin : Kind<EventAttributeImagineModule>
{
    public override string[] Words => ["event-coin"];

    protected override AttributeData Record() =>
        new AttributeData { title = "Event coin", order = Height.Rider, floating_attribute = true }.Answers(Collapsed | Bang | Roller, ReactionType.Destroy);

    protected override Module MakeModule(SceneObject module) => module.Add(new EventAttributeModule
    {
        attribute_prefabs = [View<EventAttributeRealAttribute>(Art.Goals.EventBolt), View<HolidayAttributeRealAttribute>(Art.Ui.IconCoinHoliday)],
        m_ScorePrefabs =
        [
            Scores.Rising(new SpecialEventAddedScoreView(), Art.Ui.IconBolt),
            Scores.Rising(new SpecialEventAddedScoreView { m_ShowsHolidayIcon = true }, Art.Ui.IconCoinHoliday),
        ],
        m_CollectSound = Audio.Sound(module, Sounds.Coin, 0.4f),
    });

    // At the gem's corner, so that its colour and shape can still be told.
    static T View<T>(Sprite coin) where T : EventAttributeRealAttribute, new()
    {
        var view = Templates.View<T>();
        var body = view.SceneObject.AddChild("Body");
        body.Transform.LocalPosition = new(0.36f, -0.34f, 0);
        view.m_ShadowRenderer = body.Part("Shadow", Art.Goals.EventShadow, scale: 1.1f / Art.Goals.EventShadow.Area.Width);
        view.m_Coin = body.Part("Coin", coin, scale: 0.82f / coin.Area.Width);
        return view;
    }
}
