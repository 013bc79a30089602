using System.Collections;
using System.Collections.Generic;
using Engine;
using Meta.Rooms;

namespace Game.Ui;

/// <summary>A figure at the end of a level, which is loaded only when it is needed.</summary>
public class FinishGirlSkeletonAnimation : DirectionPopup
{
    public Skeleton m_GirlGraphic;
    public ContentReference m_SkeletonReference = new();
    public string m_StartAnim = "", m_LoopAnim = "";
    public HelmetAnimation m_Helmet;
    public string m_SkinName = "";

    public IEnumerator LoadAnimation()
    {
        var load = m_SkeletonReference.Load<SkeletonData>();
        yield return load;
        m_GirlGraphic.Data = load.Result as SkeletonData;
    }

    public void PlayFinishAnimations()
    {
        m_GirlGraphic.Initialize(again: true);
        if (m_SkinName != "")
            m_GirlGraphic.Skin = m_SkinName;
        m_GirlGraphic.Play(m_StartAnim);
        m_GirlGraphic.Queue(m_LoopAnim, loops: true);
    }

    protected override void OnOpened() => m_Helmet.IfAlive()?.Show();
    protected override void OnClose() => m_Helmet.IfAlive()?.Hide();

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        m_SkeletonReference.Release();
        m_Helmet?.Unload();
    }
}

public class RoomTypeStringDictionary : Dictionary<RoomType, string>;

/// <summary>The figure that celebrates a finished room, dressed for the room's kind.</summary>
public class RoomRewardSkeletonAnimation : DirectionPopup
{
    public Skeleton m_CharacterGraphic;
    public ContentReference m_SkeletonReference = new();
    public string m_StartAnim = "", m_EndLoopAnim = "";
    public RoomTypeStringDictionary m_SkinsDictionary = [];
    public string[] m_MiddleAnim = [];

    public void PlayFinishAnimations() => LoadAnimation();

    public void LoadAnimation() => m_SkeletonReference.Load<SkeletonData>().WhenDone(OnLoadCompleted);

    public void OnLoadCompleted(ContentHandle handle)
    {
        if (IsDestroyed || handle.Result is not SkeletonData figure)
            return;
        m_CharacterGraphic.StartSkin = m_SkinsDictionary[Progress.GetCurrentRoomType()];
        m_CharacterGraphic.Data = figure;
        m_CharacterGraphic.Initialize(again: true);
        m_CharacterGraphic.Play(m_StartAnim);
        foreach (var animation in m_MiddleAnim)
            m_CharacterGraphic.Queue(animation);
        m_CharacterGraphic.Queue(m_EndLoopAnim, loops: true);
    }

    // Only now, so that the figure is seen to leave.
    protected override void OnClosed()
    {
        m_CharacterGraphic.Data = null;
        m_SkeletonReference.Release();
    }
}
