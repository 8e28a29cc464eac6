/*
 * Models what a box yields: an amount, and a type that each concrete class fixes. Code that
 * handles items can branch on Type without knowing the class, and read Name for an identifier.
 * PartBoxItem and NewPartBoxItem carry the same data and differ only in their Type.
 */
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

/// <summary>One item of a box: an amount of a currency or of parts.</summary>
[Serializable]
public abstract class BoxItem
{
    [JsonProperty("amount")]
    public int Amount { get; set; }

    /// <summary>
    /// Left out of the JSON because the class already determines it, so the two cannot disagree.
    /// </summary>
    [JsonIgnore]
    public abstract BoxItemType Type { get; }

    /// <summary>
    /// Currencies and tokens use the C# name of their type, such as "SoftCurrency", so renaming an
    /// enum member changes this text.
    /// </summary>
    [JsonIgnore]
    public virtual string Name => Type.ToString();
}

[Serializable]
[JsonType("soft_currency_box_item")]
public sealed class SoftCurrencyBoxItem : BoxItem
{
    public override BoxItemType Type => BoxItemType.SoftCurrency;
}

[Serializable]
[JsonType("hard_currency_box_item")]
public sealed class HardCurrencyBoxItem : BoxItem
{
    public override BoxItemType Type => BoxItemType.HardCurrency;
}

[Serializable]
[JsonType("premium_token_box_item")]
public sealed class PremiumTokenBoxItem : BoxItem
{
    public override BoxItemType Type => BoxItemType.PremiumToken;
}

[Serializable]
public abstract class BasePartBoxItem : BoxItem
{
    /// <summary>
    /// May be null, in which case Name is just "_".
    /// </summary>
    [JsonProperty("part")]
    public Part? Part { get; set; }

    /// <summary>The part's type and id, such as "Vehicle_TankHeavy01".</summary>
    [JsonIgnore]
    public override string Name => Part?.PartType + "_" + Part switch
    {
        CommanderPart commander => commander.CommanderConfigId.ToString(),
        VehiclePart vehicle => vehicle.VehicleConfigId.ToString(),
        GearPart gear => gear.GearConfigId.ToString(),
        _ => string.Empty,
    };
}

[Serializable]
[JsonType("part_box_item")]
public sealed class PartBoxItem : BasePartBoxItem
{
    public override BoxItemType Type => BoxItemType.Part;
}

/// <summary>Parts of something that the player did not have yet.</summary>
[Serializable]
[JsonType("new_part_box_item")]
public sealed class NewPartBoxItem : BasePartBoxItem
{
    public override BoxItemType Type => BoxItemType.NewPart;
}
