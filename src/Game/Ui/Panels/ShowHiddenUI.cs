using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Engine;
using RorirIzido;

namespace Game.Ui;

/// <summary>Shows and hides one block of the interface with animations that content describes.</summary>
public class ShowHiddenUI : Component
{
    public Rectangle m_RectTransformUI;
    public CanvasGroup m_CanvasGroupUI;

    /// <summary>Hides again by itself, after the delay.</summary>
    public bool m_AutoHidden;
    public float m_DelayTime;

    /// <summary>How the block stands before it shows.</summary>
    public List<IShowHiddenDefaultParam> m_DefaultParams = [];
    public List<IShowHiddenAnimation> m_ShowAnimation = [];
    public List<IShowHiddenAnimation> m_HiddenAnimation = [];
    public SceneEvent onStartShow = new(), onShow = new(), onStartHidden = new(), onHidden = new();

    Guid m_CTweenShowID, m_CTweenHiddenID;
    bool wasShown;

    /// <summary>From the start of its showing to the start of its hiding.</summary>
    public bool IsShown { get; private set; }

    /// <summary>Kept for those who use the block.</summary>
    public Vector3 startPosition { get; set; }

    public float alpha { set => m_CanvasGroupUI.IfAlive()?.Alpha = value; }
    public Vector3 scale { set => m_RectTransformUI.IfAlive()?.LocalScale = value; }

    /// <summary>In the world, despite its name.</summary>
    public Vector2 currentLocalPosition => (m_RectTransformUI.IfAlive() ?? Transform).Position.AsVector2();

    public void SetCanvasGroup(CanvasGroup group) => m_CanvasGroupUI = group;

    public void UpdateLayout()
    {
        Layouts.Rebuild(m_RectTransformUI);
        World.Layouts.Update();
    }

    [Operation] public void Show() => ShowTween().Play();
    [Operation] public void Hidden() => HiddenTween().Play();

    public void LoadDefaultParams()
    {
        HandOutTargets();
        m_DefaultParams.ForEach(param => param.Load());
    }

    public CTween ShowTween()
    {
        CTween.Destroy(m_CTweenShowID, true);
        CTween.Destroy(m_CTweenHiddenID, true);
        var queue = CTween.Queue(CTween.Action(() => IsShown = true), Raising(onStartShow), GetShowTweenGroup(), Raising(onShow));
        if (m_AutoHidden)
            queue.AppendInterval(m_DelayTime).Append(Hiding());
        m_CTweenShowID = queue.ID;
        return queue;
    }

    public CTween HiddenTween()
    {
        // It would hide the block once more, after its delay.
        CTween.Destroy(m_CTweenShowID, false);
        CTween.Destroy(m_CTweenHiddenID, true);
        var queue = Hiding();
        m_CTweenHiddenID = queue.ID;
        return queue;
    }

    /// <summary>Puts the block into its starting state at once.</summary>
    public CTween GetShowTweenGroup()
    {
        wasShown = true;
        LoadDefaultParams();
        return CTween.Group(m_ShowAnimation.Select(animation => animation.GetTween()));
    }

    public CTween GetHiddenTweenGroup()
    {
        HandOutTargets();
        return CTween.Group(m_HiddenAnimation.Select(animation => animation.GetTween()));
    }

    // A block may be told to show in the frame in which it is made, before it starts.
    protected override void OnStarted()
    {
        if (!wasShown)
            LoadDefaultParams();
    }

    static CTween Raising(SceneEvent happening) => CTween.Action(() => happening?.Raise());

    CTween Hiding() => CTween.Queue(CTween.Action(() => IsShown = false), Raising(onStartHidden), GetHiddenTweenGroup(), Raising(onHidden));

    void HandOutTargets()
    {
        foreach (var record in m_DefaultParams.Concat<object>(m_ShowAnimation).Concat(m_HiddenAnimation))
        {
            (record as ParamSHA<Rectangle>)?.SetParamDefult(m_RectTransformUI);
            (record as ParamSHA<CanvasGroup>)?.SetParamDefult(m_CanvasGroupUI);
        }
    }
}
