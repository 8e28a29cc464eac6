/*
 * Names the kinds of box and of box item by which the configurations, labels and presets in this
 * namespace are selected.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

[JsonConverter(typeof(EnumNameConverter))]
public enum BoxType
{
    /// <summary>
    /// The value of a box whose JSON gives no type; it has no label and no presets.
    /// </summary>
    [EnumMember(Value = "undefined")]
    Undefined = 0,

    [EnumMember(Value = "initial")]
    Initial = 1,

    [EnumMember(Value = "standard")]
    Standard = 2,

    [EnumMember(Value = "large")]
    Large = 3,

    [EnumMember(Value = "mega")]
    Mega = 4,

    [EnumMember(Value = "regular")]
    Regular = 5,

    [EnumMember(Value = "premium")]
    Premium = 6,

    /// <summary>
    /// Like DailyDeals, it has no label and no preset list: GetBoxNameLabel throws for it and
    /// GetBoxPreset returns null.
    /// </summary>
    [EnumMember(Value = "first_mission_regular")]
    FirstMissionRegular = 7,

    [EnumMember(Value = "daily_deals")]
    DailyDeals = 8,
}

/// <summary>The kinds of item in a box.</summary>
[JsonConverter(typeof(EnumNameConverter))]
public enum BoxItemType
{
    /// <summary>
    /// This is the zero value, so an unset BoxItemType reads as soft currency.
    /// </summary>
    [EnumMember(Value = "currency_soft")]
    SoftCurrency = 0,

    [EnumMember(Value = "currency_hard")]
    HardCurrency = 1,

    [EnumMember(Value = "part")]
    Part = 2,

    [EnumMember(Value = "premium_token")]
    PremiumToken = 3,

    [EnumMember(Value = "new_part")]
    NewPart = 4,
}
