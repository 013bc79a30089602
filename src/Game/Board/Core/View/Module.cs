using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using GameCore.Modules;

namespace GameCore;

/// <summary>Draws one kind of element and owns the kind's rules. A level clones it from the template in the kind's settings.</summary>
public class Module : Component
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
        real.RaiseOrder(12 * cell.coordinates.y - cell.coordinates.x);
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

    /// <summary>The template of the element's view, for kinds that have several.</summary>
    protected virtual RealAttribute TemplateOf(Attribute attribute) => DefaultAttribute;

    /// <summary>A view of the element on the cell; the element is copied, for the logic board goes on changing its own.</summary>
    protected RealAttribute CreateView(Attribute attribute, RealCell cell)
    {
        var real = CreateViewAt(TemplateOf(attribute), attribute, cell);
        cell.AddAttribute(real, savePosition: false);
        return real;
    }

    // Below the cell from the start: a way through the top of the scene would cost more than the copy.
    static RealAttribute CreateViewAt(RealAttribute template, Attribute attribute, RealCell cell)
    {
        var real = template.SceneObject.Clone(cell.SceneObject).Get<RealAttribute>();
        real.Init(attribute.Copy());
        return real;
    }

    // ---- for the kinds

    protected void CallConditionProgress(WinConditionKey key, int progress) => OnConditionProgress?.Invoke(key, progress);

    /// <summary>Reports the kind's goals from now on, if the level has any.</summary>
    protected void ActivateSimpleWinConditionCheck()
    {
        if (imagine_module is IWinConditionModule { WinConditions.Count: > 0 })
            progress_check_active = true;
    }

    protected void SimpleWinConditionCheck(CollapseResult collapse)
    {
        if (progress_check_active)
            CallConditionProgress(new WinConditionKey(Type, 0), Destroyed(collapse).Count);
    }

    List<CollapseBehaviour> Destroyed(CollapseResult collapse) =>
        collapse.behaviours.FindAll(behaviour => behaviour.AttributeType == Type && behaviour.reaction == ReactionType.Destroy);

    /// <summary>Shrinks the kind's destroyed views, all together.</summary>
    protected Tween? SimpleDestruction(CollapseResult collapse, RealTable table) => SimpleDestruction(Destroyed(collapse), table);

    protected Tween? SimpleDestruction(List<CollapseBehaviour> destroyed_behaviours, RealTable table)
    {
        if (destroyed_behaviours.Count == 0)
            return null;
        var sequence = new Sequence();
        foreach (var behaviour in destroyed_behaviours)
            if (ViewOf(behaviour, table) is { } view)
                sequence.Insert(0, view.Destruction(0));
        return sequence;
    }

    /// <summary>The usual answers of a kind with layers. They run by themselves: the board doesn't wait for them.</summary>
    protected Tween? SimpleDecreaseAndDestruction(List<CollapseBehaviour> destroyed_behaviours, RealTable table)
    {
        if (destroyed_behaviours.Count == 0)
            return null;
        var sequence = new Sequence();
        foreach (var behaviour in destroyed_behaviours)
        {
            if (ViewOf(behaviour, table) is not { } view)
                continue;
            var element = behaviour.performed_attribute;
            switch (behaviour.reaction)
            {
                case ReactionType.Decrease or ReactionType.Refill or ReactionType.Increase:
                    sequence.InsertCallback(0, () => Decrease(view, element.durability));
                    break;
                case ReactionType.Destroy:
                    // It stays where it is, whatever its cell does.
                    view.SceneObject.SetParent(table.SceneObject);
                    var cell = table[behaviour.coordinates];
                    sequence.InsertCallback(0, () =>
                    {
                        if (element.data.hides_child_visuals)
                            cell.ShowAttributes();
                        view.Destruction(0);
                    });
                    break;
            }
        }
        return sequence;
    }

    static void Decrease(RealAttribute view, int durability)
    {
        if (view.Decrease() is { } change)
            Tween.After(change.Duration, () => (view as IHasDurability)?.SetDurability(durability)).Of(view).InRealTime();
    }

    RealAttribute ViewOf(CollapseBehaviour behaviour, RealTable table) => table[behaviour.coordinates].GetAttribute(Type);
}
