using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Grimtread.Model.Waves;

namespace Grimtread.Model.Battle.Waves;

/// <summary>The strength of the wave mode's enemies, and the rewards for them.</summary>
public static class IOConfig
{
    private static GameConfigModel.BattleIOModel Rules => GameConfigStorage.ConfigModel.BattleIO;

    /// <param name="roundIndex">How many battles of this mode the player has played.</param>
    public static int GetHealth(VehicleConfig.Identifier vehicle, int level, int roundIndex) =>
        Scale(Application.Get<IOModeConfigStorage>().GetHealth(vehicle, level), Rules.GameIndexHealthFactor, roundIndex);

    /// <param name="roundIndex">How many battles of this mode the player has played.</param>
    public static int GetDamage(VehicleConfig.Identifier vehicle, int level, int roundIndex) =>
        Scale(Application.Get<IOModeConfigStorage>().GetDamage(vehicle, level), Rules.GameIndexDamageFactor, roundIndex);

    /// <summary>Returns the gold per kill: that of the last entry, in file order, whose wave has been reached.</summary>
    public static int GetGoldForEnemy(int wave)
    {
        var result = 1;
        foreach (var (from, gold) in Rules.GoldForKillsInWave)
        {
            if (from <= wave)
                result = gold;
        }

        return result;
    }

    private static int Scale(int value, List<float> factors, int roundIndex) =>
        Math.Max(1, (int)((roundIndex < factors.Count ? factors[roundIndex] : 1) * value));
}
