/*
 * Gathers the battle settings from either a client request or an existing battle record into one
 * immutable value, from which the opponent factory builds a record.
 */
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;

namespace Grimtread.Server.Players;

/// <summary>The battle and the vehicle that a client asks for. Nothing in it has been checked.</summary>
public sealed record BattleChoice(
    VehicleConfig.Identifier Vehicle,
    byte SkinId,
    GameMode GameMode,
    GameModifier GameModifier,
    TeamMode TeamMode,
    MapConfig.Identifier Map,
    long BattleRotationIdentifier)
{
    /// <summary>
    /// The casts accept numbers that no enum member has, so code that uses the result must handle
    /// unknown values: the opponent factory throws on an unknown game mode.
    /// </summary>
    public static BattleChoice Of<T>(ChosenBattleRequest<T> request)
        where T : ChosenBattleRequest<T> => new(
        (VehicleConfig.Identifier)request.VehicleIdentifier.Value,
        request.VehicleSkinId.Value,
        (GameMode)request.GameMode.Value,
        (GameModifier)request.GameModifier.Value,
        (TeamMode)request.TeamMode.Value,
        (MapConfig.Identifier)request.MapIdentifier.Value,
        request.BattleRotationIdentifier.Value);

    /// <summary>
    /// Copies the record's own values, including a skin that the factory may have replaced with 0.
    /// </summary>
    public static BattleChoice Of(BattleOpponent opponent) => new(
        opponent.VehicleIdentifier,
        opponent.VehicleSkinId,
        opponent.GameMode,
        opponent.GameModifier,
        opponent.TeamMode,
        opponent.MapIdentifier,
        opponent.BattleRotationIdentifier);
}
