using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Waves;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;

namespace Grimtread.Server.Battle.Offline;

/// <summary>
/// Finds what can't have happened in a battle that a client has hosted. The limits follow from the rules of the modes and are far from what
/// players reach.
/// </summary>
internal static class SoloResultCheck
{
    /// <summary>Returns a description of the first impossible claim, or null.</summary>
    /// <param name="battle">The battle as matchmaking has formed it.</param>
    /// <param name="seconds">The time since the player was given the battle.</param>
    public static string? FindFault(BattleConfiguration battle, OpponentResult own, float seconds)
    {
        var map = Application.Get<MapConfigStorage>().GetConfig(battle.MapIdentifier)!;
        var waves = GameConfigStorage.ConfigModel.BattleIO;
        var isWaveBattle = waves.IsWaves && battle.GameMode is GameMode.BattleIO or GameMode.BattleIOTutorial;

        var earliestEnd = Application.Get<GameConfigStorage>().GetGameMode(battle.GameMode).CameraFlyTime;
        if (isWaveBattle)
            earliestEnd += (own.Place - 1f) * Math.Max(1, waves.WaveSleepTime);
        else if (battle.GameMode == GameMode.TeamDeathmatch)
            earliestEnd += (GameConfigStorage.ConfigModel.TeamDeathmatch.KillsRequired / map.TeamSize - 1) * map.RespawnTime;
        if (seconds < earliestEnd)
            return $"{battle.GameMode} can't have ended after {seconds:F0} s, wave or place = {own.Place}";

        var (kills, gold) = isWaveBattle
            ? CountEnemies(own.Place)
            : (battle.BattleOpponents!.Count * (1 + (int)(seconds / map.RespawnTime)), 0);
        if (own.Kills < 0 || own.Assists < 0 || own.Deaths < 0)
            return $"{own.Kills} kills, {own.Assists} assists and {own.Deaths} deaths can't be counted";
        return own.Kills > kills || own.Assists > kills || (isWaveBattle && own.RoundGold > gold)
            ? $"{own.Kills} kills, {own.Assists} assists and {own.RoundGold} gold, at most {kills}, {kills} and {gold} are possible"
            : null;
    }

    /// <summary>Returns the number of enemies in the first waves, and the gold for them.</summary>
    private static (int Kills, int Gold) CountEnemies(int waves)
    {
        var (kills, gold) = (0, 0);
        for (var wave = 1; wave <= waves; wave++)
        {
            var enemies = GameConfigStorage.ConfigModel.BattleIO.EnemiesCount.Where(entry => entry.Key <= wave)
                .Select(entry => entry.Value).DefaultIfEmpty(1).Max();
            kills += enemies;
            gold += enemies * IOConfig.GetGoldForEnemy(wave);
        }

        return (kills, gold);
    }
}
