using Grimtread.Client.Session.Profile;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Vehicles;

namespace Grimtread.Client.Hud.Results;

/// <summary>
/// The amounts that the reward window counts up. A total is the value before the battle; the amount and the bonus are added to it.
/// </summary>
public sealed class BattleRewardWindowConfig
{
    /// <summary>Starts with the player's selected vehicle and its skin.</summary>
    public BattleRewardWindowConfig()
    {
        var user = LocalProfile.Instance.User;
        VehicleId = user.SelectedVehicleId;
        SkinId = user.SelectedVehicleSkinIndex(VehicleId);
    }

    /// <summary>The hero's rank, or the waves reached in the wave modes.</summary>
    public int Place { get; set; }

    public int ExpTotal { get; set; }

    public int ExpAdd { get; set; }

    public int ExpBonus { get; set; }

    public int GoldTotal { get; set; }

    public int GoldAdd { get; set; }

    public int GoldBonus { get; set; }

    public int TrophiesTotal { get; set; }

    public int TrophiesAdd { get; set; }

    public int TrophiesBonus { get; set; }

    public byte SkinId { get; set; }

    public VehicleConfig.Identifier VehicleId { get; set; }

    public BattleResultType ResultType { get; set; }

    public GameMode GameMode { get; set; }
}
