using System;
using System.Numerics;
using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>Draws one kind of element and owns the kind's rules. A level clones it from the template in the kind's settings.</summary>
public partial class Module : Component
{
    /// <summary>Progress on a goal of the kind; a count below 1 changes the goal's target.</summary>
    public event Action<WinConditionKey, int> OnConditionProgress;

    public AttributeType Type;

    /// <summary>The kind's view templates, by subtype where it has any.</summary>
    public RealAttribute[] attribute_prefabs = [];

    protected ImagineModule imagine_module;
    protected bool progress_check_active;

    public ImagineModule BaseImagineModule => imagine_module;

    public bool ProgressCheckActive { get => progress_check_active; set => progress_check_active = value; }

    public RealAttribute DefaultAttribute => attribute_prefabs[0];

    // ---- set-up

    /// <summary>Called on the template: the level's own module, with its rules read from the level.</summary>
    public virtual Module Init(Transform parent, string data)
    {
        var module = Create(parent);
        module.imagine_module = InitModule(data);
        return module;
    }

    protected Module Create(Transform parent) => Library.InstantiateLocal(SceneObject, parent, 1).Get<Module>();

    public virtual ImagineModule InitModule(string data) => new();

    // ---- what the board asks for

    /// <summary>The kind's share in a collapse; null when it has none.</summary>
    public virtual Tween? ExecuteCollapse(CollapseResult collapse, RealTable table) => null;

    public virtual Tween? CreateAttribute(Attribute attribute, RealCell cell)
    {
        var real = CreateView(attribute, cell);
        real.RaiseOrder(OrderOn(cell));
        return real.Create();
    }

    /// <summary>For an element that enters in a fall: the board moves it itself.</summary>
    public virtual Tween? CreateAttributeTween(Attribute attribute, RealCell cell, out RealAttribute real)
    {
        CreateAttribute(attribute, cell, out real);
        return real.Create();
    }

    public virtual void CreateAttribute(Attribute attribute, RealCell cell, out RealAttribute real)
    {
        real = CreateView(attribute, cell);
        real.RaiseOrder(cell.coordinates.y - cell.coordinates.x);
    }

    /// <summary>For an element that the board places outside a collapse.</summary>
    public virtual Tween? FirstCreateAttribute(Attribute attribute, RealCell cell)
    {
        var real = CreateView(attribute, cell);
        if (real.Renderer != null)
            real.Renderer.Order += cell.coordinates.x + cell.coordinates.y;
        return real.FirstCreate();
    }

    /// <summary>For an element that is on its way to the cell, above everything.</summary>
    public virtual Tween? CreateFreeAttribute(Attribute attribute, RealCell cell, Vector3 position, bool isVisible, out RealAttribute real)
    {
        var template = attribute.subtype >= 0 && attribute.subtype < attribute_prefabs.Length ? attribute_prefabs[attribute.subtype] : DefaultAttribute;
        real = CreateViewAt(template, attribute, cell);
        real.Transform.Position = position;
        real.SetOrder(RealAttribute.FlyingOrder);
        cell.AddAttribute(real, savePosition: true);
        return real.Create();
    }

    /// <summary>Another way for content that is sent elsewhere while it falls; null to leave it to the others.</summary>
    public virtual Tween? OverrideMotion(TransactionGroup group, int transactionIndex, RealTable table, float time) => null;

    /// <summary>Puts the kind's view behind the cell until <see cref="RealCell.ShowAttributes"/>.</summary>
    public virtual void HideAttributeOnTable(Attribute attribute, RealCell cell) => HideAttributeOnTable(cell.GetAttribute(Type), cell);

    public virtual void HideAttributeOnTable(RealAttribute real, RealCell cell)
    {
        if (real != null)
            real.SetLayerName("Default");
    }

    /// <summary>Among the views of a kind, those further right and further up lie over their neighbours.</summary>
    protected static int OrderOn(RealCell cell) => 12 * cell.coordinates.y - cell.coordinates.x;

    /// <summary>The template of the element's view, for kinds that have several.</summary>
    protected virtual RealAttribute TemplateOf(Attribute attribute) => DefaultAttribute;

    /// <summary>A view of the element on the cell; the element is copied, for the logic board goes on changing its own.</summary>
    protected RealAttribute CreateView(Attribute attribute, RealCell cell) => CreateView(TemplateOf(attribute), attribute, cell);

    /// <inheritdoc cref="CreateView(Attribute, RealCell)"/>
    protected RealAttribute CreateView(RealAttribute template, Attribute attribute, RealCell cell)
    {
        var real = CreateViewAt(template, attribute, cell);
        cell.AddAttribute(real, savePosition: false);
        Prepare(real, cell);
        return real;
    }

    /// <summary>A new view stands on its cell, in whatever way it came: the place to give it the kind's sounds.</summary>
    protected virtual void Prepare(RealAttribute view, RealCell cell) { }

    // Below the cell from the start: a way through the top of the scene would cost more than the copy.
    static RealAttribute CreateViewAt(RealAttribute template, Attribute attribute, RealCell cell)
    {
        var real = template.SceneObject.Clone(cell.SceneObject).Get<RealAttribute>();
        real.Init(attribute.Copy());
        return real;
    }
}

/// <summary>The view module of a kind with rules of its own. It reports the level's goals of the kind, if there are any.</summary>
public abstract class Module<TRules> : Module where TRules : ImagineModule, new()
{
    public TRules Rules => (TRules)imagine_module;

    public override Module Init(Transform parent, string data)
    {
        var module = (Module<TRules>)base.Init(parent, data);
        module.ActivateSimpleWinConditionCheck();
        return module;
    }

    public override ImagineModule InitModule(string data) => RuleModules.Read<TRules>(data);
}
