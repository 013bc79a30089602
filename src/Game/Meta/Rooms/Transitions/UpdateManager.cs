using System;
using Engine;

namespace Meta.Rooms;

public interface IUpdateBehaviour
{
    void Update();
}

/// <summary>Calls every frame those who are no components.</summary>
public class UpdateManager : Component
{
    static UpdateManager instance;

    Action onUpdate;

    static UpdateManager() => World.OnNewWorld(() => instance = null);

    public static UpdateManager Instance
    {
        get
        {
            if (instance == null)
                instance = World.Current.Find<UpdateManager>() ?? World.Current.Create(nameof(UpdateManager)).Add<UpdateManager>();
            return instance;
        }
    }

    public static void AddUpdateCall(IUpdateBehaviour behaviour) => Instance.onUpdate += behaviour.Update;

    /// <summary>Makes no manager: it is called while scenes are left, too.</summary>
    public static void RemoveUpdateCall(IUpdateBehaviour behaviour) => instance.IfAlive()?.onUpdate -= behaviour.Update;

    protected override void OnFrame() => onUpdate?.Invoke();
}
