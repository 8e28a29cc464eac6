/*
 * Shows one thing that a league unlocks as an icon with a name. Create builds it with a wrench and
 * no name, and SetReward replaces both.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.UI;
using Grimtread.Model.Leagues;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>A vehicle or gear that a league unlocks.</summary>
public sealed class LeagueRewardItem : Component
{
    public required Image Icon { get; init; }

    public required Text RewardName { get; init; }

    public static LeagueRewardItem Create(Transform parent)
    {
        var well = UIKit.Decor(parent, "well").Rect;
        return well.Object.Add(new LeagueRewardItem
        {
            Icon = UIKit.Icon(well, "wrench").Filling(12f, 36f, 12f, 10f),
            RewardName = UIKit.Label(well, "", 20f).Across(Alignment.Bottom, 6f, 28f, 6f),
        });
    }

    /// <summary>
    /// Only a vehicle gets its own sprite and localized title, and that needs the vehicle registry
    /// to exist. Any other unlock falls back to the wrench with an empty name, which also clears
    /// what a reused item showed before.
    /// </summary>
    public void SetReward(LeagueUnlock.Base unlock)
    {
        (Icon.Sprite, RewardName.Value) = unlock is LeagueUnlock.Vehicle { VehicleConfigId: var vehicle }
            ? (VehiclesRegistry.Instance!.GetVehicleSprite(vehicle), Localization.OfVehicle(vehicle, "title"))
            : (Sprite.Load("wrench"), "");
    }
}
