/*
 * Opens a panel of rewards while the object is held down and closes it on release. On creation,
 * Init hooks up the pointer events and calls RefillReward, which clones one entry for each reward
 * into the panel. The handlers and the refill use m_Panel, so it must be there first, either
 * assigned or built by Reset. The tail lies among the entries and is told apart by its name alone.
 */
using System.Collections.Generic;
using System.Linq;
using Engine;
using Game.Ui;
using RarozUzod;
using RorirIzido;

namespace Rewards;

/// <summary>Shows rewards in a bubble for as long as its object is pressed.</summary>
public class UIRewardBubble : Component
{
    const string m_BubbleTrailName = "BubbleTrail";

    public RewardCollection m_RewardToShow;
    public Sprite m_BubbleSkin, m_BubbleTrileSprite;
    public UIRewardBubbleChildren m_RewardBubbleChildren;
    public PopupPanel m_Panel;

    EventTrigger m_EventTrigger;

    /// <summary>Makes the bubble, with its tail in its middle; for content, which then places both.</summary>
    public void Reset()
    {
        if (m_Panel != null)
            return;
        var bubble = SceneObject.AddChild("Bubble", new Rectangle());
        // The open bubble takes no pointer events from what lies under it.
        bubble.Add(new CanvasGroup { BlocksPointer = false });
        bubble.Add(new Image(m_BubbleSkin));
        bubble.Add(new HorizontalLayoutGroup { Padding = new(50, 50, 30, 30), ChildAlignment = TextAnchor.UpperCenter });
        bubble.Add(new SizeFitter(FitMode.PreferredSize, FitMode.PreferredSize));
        m_Panel = bubble.Add(new TweenPanel
        {
            m_OpenInfo = [new(TweenType.Scale, CTweenEase.EaseOutBack)],
            m_CloseInfo = [new(TweenType.Scale, CTweenEase.EaseInBack)],
        });

        var tail = bubble.AddChild(m_BubbleTrailName, new Rectangle());
        tail.Add(new Image(m_BubbleTrileSprite)).SetNativeSize();
        // Without this the layout would give the tail a slot beside the rewards and widen the
        // bubble for it.
        tail.Add(new LayoutElement { IgnoresLayout = true });
    }

    public void Init()
    {
        // Init may be called again: the handlers are added once, while the rewards are filled in
        // anew at each call.
        if (m_EventTrigger == null)
        {
            m_EventTrigger = SceneObject.GetOrAdd<EventTrigger>();
            m_EventTrigger.Add(PointerEventKind.Down, _ => m_Panel.OpenPanel());
            m_EventTrigger.Add(PointerEventKind.Up, _ => m_Panel.ClosePanel());
        }
        RefillReward();
    }

    /// <summary>Counts from the next <see cref="RefillReward"/> on.</summary>
    public void SetRewardAsset(RewardCollection rewards) => m_RewardToShow = rewards;

    public void RefillReward()
    {
        // Listed before the loop, since destroying an entry changes the children that are being
        // walked. They go at once, so that old entries don't stand in the layout beside the new
        // ones.
        foreach (var entry in m_Panel.SceneObject.Children.Where(child => child.Name != m_BubbleTrailName).ToList())
            entry.DestroyNow();
        // A missing collection, or one without a list, leaves the bubble with its tail alone.
        foreach (var reward in m_RewardToShow.IfAlive()?.m_Rewards ?? [])
            CreateChildrenFromReward(reward);
    }

    public void CreateChildrenFromReward(IGameContent content) =>
        m_RewardBubbleChildren.SceneObject.Clone(m_Panel.SceneObject).Get<UIRewardBubbleChildren>().Initilize(content.Icon, content.GetCountLabel());

    protected override void OnCreated() => Init();
}

/// <summary>One reward in the bubble.</summary>
public class UIRewardBubbleChildren : Component
{
    public Image m_Image;
    public Rectangle m_TextHolder;

    /// <summary>All labels below it, unless some are given.</summary>
    public List<Text> m_Textes = [];

    string m_Text;

    public string Text
    {
        get => m_Text;
        set
        {
            // Setting the same text again does nothing, so a label added to the list afterwards
            // stays as it is until the text changes.
            if (m_Text == value)
                return;
            m_Text = value;
            // Searched for when the list is empty at a change of text; inactive labels are found
            // too, so they are right when they are switched on.
            if (m_Textes.Count == 0)
                SceneObject.Collect(m_Textes, inactiveToo: true);
            m_Textes.ForEach(label => label.Content = value);
        }
    }

    public void Initilize(Sprite sprite, string count)
    {
        m_Image.Sprite = sprite;
        m_Image.PreserveAspect = true;
        // An empty count hides the holder and leaves the former Text in place.
        m_TextHolder.SceneObject.Active = !string.IsNullOrEmpty(count);
        if (!string.IsNullOrEmpty(count))
            Text = count;
        // Comes last, when the text and the holder's visibility, which decide the size, are
        // settled.
        Layouts.Rebuild(Rectangle);
    }
}
