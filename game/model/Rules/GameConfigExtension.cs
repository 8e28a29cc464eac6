namespace Grimtread.Model.Rules;

/// <summary>Looks up the wave and power-up tables of the game config.</summary>
public static class GameConfigExtension
{
    public static int GetIOTrophyBonus(this GameConfigModel.BattleIOModel config, int wave) => BonusOf(config.TrophiesBonus, wave);

    public static int GetIOGoldBonus(this GameConfigModel.BattleIOModel config, int wave) => BonusOf(config.GoldBonus, wave);

    public static int GetIOExpBonus(this GameConfigModel.BattleIOModel config, int wave) => BonusOf(config.ExpBonus, wave);

    /// <summary>Returns a mode's power-up tables, or null if power-ups have no effect in it.</summary>
    public static GameConfigModel.PowerUpModeModel? GetPowerUpMode(this GameConfigModel config, GameMode mode) => mode switch
    {
        GameMode.BattleRoyal or GameMode.BattleRoyalTutorial => config.BattleRoyal,
        GameMode.BattleIO or GameMode.BattleIOTutorial => config.BattleIO,
        _ => null,
    };

    /// <summary>Returns the health that a number of power-ups adds to the base value.</summary>
    public static float ImproveHealthDelta(this GameConfigModel.PowerUpModeModel config, float baseValue, int count) =>
        Improve(config.PowerUpHealthFactorImprovements, config.PowerUpHealthDeltaImprovements, baseValue, count) - baseValue;

    /// <summary>Returns the damage that a number of power-ups adds to the base value.</summary>
    public static float ImproveDamageDelta(this GameConfigModel.PowerUpModeModel config, float baseValue, int count) =>
        Improve(config.PowerUpDamageFactorImprovements, config.PowerUpDamageDeltaImprovements, baseValue, count) - baseValue;

    /// <summary>Returns the ability's total value with a number of power-ups, not only the bonus.</summary>
    public static float ImproveAbility(this GameConfigModel.PowerUpModeModel config, float baseValue, int count) =>
        Improve(config.PowerUpAbilityFactorImprovements, config.PowerUpAbilityDeltaImprovements, baseValue, count);

    /// <summary>
    /// Applies <paramref name="count"/> power-up steps to a base value. Steps past the end of a list repeat its last entry; an empty list
    /// adds nothing.
    /// </summary>
    public static float Improve(IReadOnlyList<float> factors, IReadOnlyList<int> deltas, float baseValue, int count)
    {
        var value = baseValue;
        for (var i = 0; i < count; i++)
            value += StepOf(factors, i) * baseValue + StepOf(deltas, i);

        return value;
    }

    private static T StepOf<T>(IReadOnlyList<T> steps, int index) where T : struct =>
        steps.Count > 0 ? steps[Math.Min(index, steps.Count - 1)] : default;

    // The last entry that the wave has reached wins, in the order of the file.
    private static int BonusOf(Dictionary<int, int> bonuses, int wave) => bonuses.LastOrDefault(bonus => bonus.Key <= wave).Value;
}
