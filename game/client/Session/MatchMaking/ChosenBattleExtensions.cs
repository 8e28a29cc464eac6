/*
 * Copies a match configuration into any request derived from ChosenBattleRequest, so those
 * requests describe a match in the same way; the values cast to byte must lie within 0 to 255 to
 * arrive unchanged.
 */
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;

namespace Grimtread.Client.Session.MatchMaking;

internal static class ChosenBattleExtensions
{
    public static void SetMatch<T>(this ChosenBattleRequest<T> request, MatchConfig config) where T : ChosenBattleRequest<T>
    {
        request.VehicleIdentifier.Value = (byte)config.VehicleIdentifier;
        request.VehicleSkinId.Value = config.VehicleSkinId;
        request.GameMode.Value = (byte)config.GameMode;
        request.GameModifier.Value = (byte)config.GameModifier;
        request.TeamMode.Value = (byte)config.TeamMode;
        request.MapIdentifier.Value = (byte)config.MapIdentifier;
        request.BattleRotationIdentifier.Value = config.BattleRotationIdentifier;
    }
}
