using Grimtread.Model.Battle;
using Grimtread.Model.Rules;
using Vek.Cloud.Rooms;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Grimtread.Server.Battle.Offline;

/// <summary>Prepares the result of a battle that a client has hosted for the storage.</summary>
internal static class SoloResult
{
    /// <summary>
    /// Replaces what isn't the client's to say. Returns false, and logs the reason, for a result that the battle can't have had.
    /// </summary>
    /// <param name="battle">The battle as matchmaking has formed it.</param>
    /// <param name="age">Milliseconds since the player was given the battle.</param>
    public static bool TryAccept(BattleResult result, int userId, RoomPassport passport, BattleConfiguration battle, long age)
    {
        if (result.PassportHash != passport.Hash || !Includes(result.Opponents, userId) || !Includes(battle.BattleOpponents, userId))
            return false;

        // The wave mode has no round time, so the longest life of a room is the limit.
        var gameplay = GameConfigStorage.ConfigModel.Gameplay;
        var maxDuration = Math.Min(age, (long)(1000 * Math.Max(gameplay.RegularRoomMaxLifetime, gameplay.SpecialRoomMaxLifetime)));
        if (result.OpponentsResult?.Find(record => record.UserId == userId) is { } own
            && SoloResultCheck.FindFault(battle, own, maxDuration / 1000f) is { } fault)
        {
            Log.Info($"support offline mode :: result of user id = {userId} refused: {fault}", 1);
            return false;
        }

        (result.GameMode, result.GameModifier, result.MapIdentifier) = (battle.GameMode, battle.GameModifier, battle.MapIdentifier);
        result.Opponents = battle.BattleOpponents;
        result.BattleDuration = Math.Clamp(result.BattleDuration, 0, maxDuration);
        result.EndTimestamp = TimeInfo.GlobalTimestamp;
        result.StartTimestamp = result.EndTimestamp - result.BattleDuration;
        foreach (var record in result.OpponentsResult ?? [])
        {
            record.NeedValidation = true;
            record.GainedRegularTokens = 0; // no room grants any, but the lobby would credit them
        }

        return true;
    }

    private static bool Includes(List<BattleOpponent>? opponents, int userId) =>
        opponents?.Exists(opponent => opponent.UserId == userId) == true;
}
