using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using DataManagement;
using Engine;
using Game.Delivery;
using GameCore.Modules;
using MatchAudio;

namespace GameCore;

// The least that the board needs of parts of the level that are still to be built. Whoever builds one takes its class out of
// here; the board itself needn't change.

public sealed class TutorialManager : Component
{
    public event Action OnTutorialEnds;

    public void Initilize(List<TutorialObjectBase> tutorials) => OnTutorialEnds?.Invoke();

    /// <summary>False when there is none to show.</summary>
    public bool StartNextTutorial() => false;
}

/// <summary>The view of a generator.</summary>
public abstract class GeneratorRealAttribute : RealAttribute
{
    /// <summary>Slides its switch out, or back.</summary>
    public abstract Tween MoveSwitch(bool isReturn);
}

// ---- what the boosters show on the board

public sealed class VacuumCleaner : Component
{
    public float ComebackInterval => 0.5f;

    public Sequence VacuumAttackTween(RealCell target_cell, Image booster_icon) => new Sequence().AppendInterval(0.5f);
}

public sealed class Torpedo : Component
{
    public Sequence TorpedoTween(Vector3 targetPos, Image icon, List<RealCell> waveCells) => new Sequence().AppendInterval(0.5f);
}

public sealed class Rake : Component
{
    public Sequence RakeTween(Vector3 startPos) => new Sequence().AppendInterval(0.5f);
}

public sealed class SwapGlove : Component
{
    [NotStored] public List<RealCell> Cells = [];

    public void AddCellToSelected(RealCell cell) => Cells.Add(cell);

    public Sequence SwapSlotGems(RealCell first, RealCell second, Image icon, SoundController sound) => new Sequence()
        .Append(first.MoveTrans.MoveTo(second.MoveTrans.Position, GameDefines.swap_time))
        .Join(second.MoveTrans.MoveTo(first.MoveTrans.Position, GameDefines.swap_time))
        .AppendCallback(() => first.SwapMovable(second));
}

/// <summary>Has no window yet.</summary>
public sealed class BoosterShopController : Component
{
    static BoosterShopController() => World.OnNewWorld(() => UpdateInfoDelegate = () => { });

    public static Action UpdateInfoDelegate { get; set; }

    public void OpenPopupWithType(int index) => EngineLog.Warning($"Booster {index} can't be bought yet.");
}
