using Engine;
using Game.App;

namespace Content;

/// <summary>A stage with managers and modules: what a feature is given to add itself to.</summary>
class ScenePlan : Stage
{
    /// <param name="managers">Of the kind that the scene's controller asks for.</param>
    /// <param name="cameraSize">Half the height that the camera sees, in units.</param>
    /// <param name="background">What shows where nothing is drawn.</param>
    public ScenePlan(ManagersController managers, float cameraSize = 3.6f, Color? background = null) : base(cameraSize, background)
    {
        Managers = Add(new SceneObject("Managers")).Add(managers);
        Managers.m_InterfaceController = Hud;
        AddManager(Windows);
    }

    public ManagersController Managers { get; }

    /// <summary>Puts a component that shows nothing itself on an object of its own, unless it has one.</summary>
    public T AddPart<T>(T part) where T : Component => part.SceneObject is null ? Managers.SceneObject.AddChild(part.GetType().Name).Add(part) : part;

    /// <summary>Managers are initialised and activated in the order in which they are added.</summary>
    public T AddManager<T>(T manager) where T : MetaManager
    {
        Managers.m_Managers = [.. Managers.m_Managers, AddPart(manager)];
        return manager;
    }

    /// <summary>Modules take their turns in the order in which they are added; in the home by their keys.</summary>
    public T AddModule<T>(T module) where T : BaseSceneModuleBehaviour
    {
        Managers.m_ModuleBehaviours.Add(AddPart(module));
        return module;
    }

    /// <summary>It outlives the scene for a moment, so it is alone on its object.</summary>
    public T AddController<T>(T controller) where T : BaseSceneController => Add(new SceneObject("Controller")).Add(controller);

    /// <summary>What an earlier feature has added.</summary>
    public T Find<T>() where T : class => Roots.Select(root => root.Find<T>(inactiveToo: true)).FirstOrDefault(found => found is not null)
        ?? throw new ContentException($"the scene has no {typeof(T).Name} yet: add that feature first");
}
