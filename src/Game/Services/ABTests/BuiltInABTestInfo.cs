/*
 * Holds the test keys as constants and collects them by reflection. A new public constant turns up
 * in GetKeys by itself, but it has to be a string, because each value is cast to one.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;

namespace Game.Services;

/// <summary>The keys of the tests that the game knows.</summary>
public class BuiltInABTestInfo
{
    /// <summary>
    /// ABTestPresenter compares these keys with those of the service by exact equality, so a
    /// changed spelling cuts the feature off from its test.
    /// </summary>
    public const string BOOSTER_TUTORIAL_KEY = "booster_tutor";
    public const string LEVELS_KEY = "levels";
    public const string FOUND_PRESENTER_KEY = "found_presenter";
    public const string NOTIFICATIONS_KEY = "notifications";
    public const string WINSTRIKE_EVENT_KEY = "winstreak";
    public const string ANIMATION_ROOM_KEY = "animations_rooms";
    public const string BANK_KEY = "bank";
    public const string BOOSTERS_KEY = "boosters";
    public const string PAID_DESIGN_KEY = "paid_design";
    public const string ROOMS_REDESIGN = "rooms_redesign";
    public const string START_CRYSTAL = "start_crystal";
    public const string SUM_ADD_MOVES_TUTOR = "sum_add_moves_tutor";
    public const string SPECIAL_EVENT_SALE = "special_event_sale";
    public const string START_EVENT = "start_event";

    public static List<string> GetKeys() => [.. GetConstants(typeof(BuiltInABTestInfo)).Select(constant => (string)constant.GetRawConstantValue())];

    /// <summary>
    /// IsLiteral keeps constants and leaves out static readonly fields; FlattenHierarchy adds
    /// public constants of base classes.
    /// </summary>
    public static List<FieldInfo> GetConstants(Type type) =>
        [.. type.GetFields(BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy).Where(field => field.IsLiteral)];
}
