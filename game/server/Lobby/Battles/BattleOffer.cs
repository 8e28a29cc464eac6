using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Play;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Players;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>Determines which battles a player may have.</summary>
public static class BattleOffer
{
    /// <summary>Returns the reason why the player can't take part in this battle, or null.</summary>
    public static string? FindFault(Profile profile, BattleChoice choice)
    {
        if (choice.GameMode == GameMode.Undefined || !Enum.IsDefined(choice.GameMode))
            return "gameMode == GameMode.Undefined";
        if (!IsVehicleAvailable(profile, choice))
            return "IsVehicleAvailable -> " + choice.Vehicle;
        if (Application.Get<MapConfigStorage>().GetConfig(choice.Map) == null)
            return "mapIdentifier == MapConfig.Identifier.Undefined";
        if (!Enum.IsDefined(choice.GameModifier) || !Enum.IsDefined(choice.TeamMode))
            return "unknown game modifier or team mode";
        return IsOnOffer(choice) || profile.Save.Model.AccessData is { IsDeveloper: true } or { IsGameMaster: true }
            ? null
            : $"{choice.GameMode} is not played on {choice.Map}";
    }

    /// <summary>
    /// Whether the player has unlocked the battle's mode, or that of a lesson. A party's other members need not have.
    /// </summary>
    public static bool IsUnlocked(BattleOpponent player) =>
        player.IsDeveloper || player.TotalTrophies >= PlayConfigStorage.PlayConfig.GetTrophiesRequirement(GetTaughtMode(player.GameMode));

    /// <summary>
    /// Whether the player may use the chosen vehicle. The tutorial and the trial may be played with any vehicle that exists.
    /// </summary>
    private static bool IsVehicleAvailable(Profile profile, BattleChoice choice) =>
        Application.Get<VehicleConfigStorage>().GetConfig(choice.Vehicle) != null
        && (choice.GameMode.IsSinglePlayOnly() || profile.GameInventory.Slots.FindVehicleSlot(choice.Vehicle) != null);

    private static bool IsOnOffer(BattleChoice choice)
    {
        if (choice.GameMode.IsSinglePlayOnly())
            return true; // these pay nothing

        var mode = GetTaughtMode(choice.GameMode);
        return PlayConfigStorage.PlayConfig.AvailableRotations.Exists(entry => entry.Mode == mode && entry.Map == choice.Map);
    }

    /// <summary>Returns the mode that a lesson prepares for, or the mode itself.</summary>
    private static GameMode GetTaughtMode(GameMode mode) => mode switch
    {
        GameMode.BattleIOTutorial => GameMode.BattleIO,
        GameMode.BattleRoyalTutorial => GameMode.BattleRoyal,
        _ => mode,
    };
}
