namespace Grimtread.Model.Rules;

/// <summary>What the tables of the game configuration come to for one wave or one vehicle.</summary>
public static class GameConfigExtension
{
    public static int GetIOTrophyBonus(this GameConfigModel.BattleIOModel config, int wave) => BonusOf(config.TrophiesBonus, wave);

    public static int GetIOGoldBonus(this GameConfigModel.BattleIOModel config, int wave) => BonusOf(config.GoldBonus, wave);

    public static int GetIOExpBonus(this GameConfigModel.BattleIOModel config, int wave) => BonusOf(config.ExpBonus, wave);

    /// <summary>What power-ups bring in this mode; none where they don't make vehicles stronger.</summary>
    public static GameConfigModel.PowerUpModeModel? GetPowerUpMode(this GameConfigModel config, GameMode mode) => mode switch
    {
        GameMode.BattleRoyal or GameMode.BattleRoyalTutorial => config.BattleRoyal,
        GameMode.BattleIO or GameMode.BattleIOTutorial => config.BattleIO,
        _ => null,
    };

    /// <summary>The health that the power-ups add to a vehicle's own.</summary>
    public static float ImproveHealthDelta(this GameConfigModel.PowerUpModeModel config, float baseValue, int count) =>
        Improve(config.PowerUpHealthFactorImprovements, config.PowerUpHealthDeltaImprovements, baseValue, count) - baseValue;

    /// <summary>The damage that the power-ups add to a vehicle's own.</summary>
    public static float ImproveDamageDelta(this GameConfigModel.PowerUpModeModel config, float baseValue, int count) =>
        Improve(config.PowerUpDamageFactorImprovements, config.PowerUpDamageDeltaImprovements, baseValue, count) - baseValue;

    /// <summary>The ability's value with the power-ups, not only what they add.</summary>
    public static float ImproveAbility(this GameConfigModel.PowerUpModeModel config, float baseValue, int count) =>
        Improve(config.PowerUpAbilityFactorImprovements, config.PowerUpAbilityDeltaImprovements, baseValue, count);

    /// <summary>A step beyond the end of a list is its last one; an empty list adds nothing.</summary>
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
