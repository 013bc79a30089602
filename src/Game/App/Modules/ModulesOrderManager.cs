/*
 * Carries the order of the home's modules from live-ops parameters to the managers' controller.
 * ModulesOrderManager receives parameters, checks them, and passes a valid order on through the
 * mediator. Anything else leads to SetDefaultParameters, which sends the built-in order only while
 * no valid one has ever come.
 */
using System;
using System.Collections.Generic;
using System.Text.Json.Serialization;
using Game.Services;

namespace Game.App;

public interface IModulesOrderInfo
{
    /// <summary>Keys of modules, in the order in which they are asked.</summary>
    string[] DefaultOrder { get; }

    /// <summary>Other orders, by the name of the scene that the player comes from.</summary>
    Dictionary<string, string[]> SceneSpecificOrder { get; }

    /// <summary>
    /// PopupModuleManger takes the number of popups already queued from it; required ones ignore
    /// the limit, yet use up places.
    /// </summary>
    int PreviewLimit { get; }

    bool Validate();
}

public sealed class ModulesOrderInfo : ILiveOpsParams, IModulesOrderInfo
{
    [JsonPropertyName("default_order")] public string[] DefaultOrder { get; set; }
    [JsonPropertyName("scene_specific_order")] public Dictionary<string, string[]> SceneSpecificOrder { get; set; }
    [JsonPropertyName("preview_limit")] public int PreviewLimit { get; set; }

    /// <summary>
    /// Makes a new object at each access, so changing one leaves later ones as they were.
    /// </summary>
    public static ModulesOrderInfo BuiltIn => new()
    {
        PreviewLimit = 3,
        DefaultOrder =
        [
            "room_bundles", "welcome_back", "whats_new", "room_tutorial", "room_livecycle", "room_progress", "design_tutor", "booster_tutor", "diamond_run", "design_show",
            "sales", "double_bonus", "fund", "design_show_rewards", "special_event", "win_streak", "tower_of_champions",
        ],
        SceneSpecificOrder = new()
        {
            ["game"] =
            [
                "room_bundles", "whats_new", "room_tutorial", "room_livecycle", "room_progress", "design_tutor", "booster_tutor", "ads", "rate_the_game", "live", "design_show",
                "diamond_run", "sales", "double_bonus", "fund", "design_show_rewards", "special_event", "win_streak", "notification", "tower_of_champions", "end_of_content",
            ],
        },
    };

    /// <summary>
    /// Looks at the default order only. Null scene orders pass, and PopupModuleManger reads them as
    /// none; a limit missing from the JSON stays 0, which leaves room for required popups alone.
    /// </summary>
    public bool Validate() => DefaultOrder is { Length: > 0 };
}

public sealed class ModulesOrderMediator(MetaManagersController controller)
{
    public void PassInfo(ModulesOrderInfo info) => controller.UpdateModulesOrder(info);
}

/// <summary>Lets the service say in which order the home's modules take their turns.</summary>
public sealed class ModulesOrderManager(ModulesOrderMediator _mediator) : ILiveOpsImpl
{
    public const string MODULES_ORDER_LIVE_OPS_KEY = "modules_order";

    ModulesOrderInfo _serverInfo;

    public string ImplKey => MODULES_ORDER_LIVE_OPS_KEY;
    public Type ParametersType => typeof(ModulesOrderInfo);

    public void UpdateParameters(ILiveOpsParams parameters)
    {
        // The type pattern also turns away null, so null parameters take the fallback too.
        if (parameters is ModulesOrderInfo info && info.Validate())
        {
            _serverInfo = info;
            _mediator.PassInfo(info);
        }
        else
            SetDefaultParameters();
    }

    public void SetDefaultParameters()
    {
        // An order already received stays in force when a later update is invalid.
        if (_serverInfo is null)
            _mediator.PassInfo(ModulesOrderInfo.BuiltIn);
    }
}
