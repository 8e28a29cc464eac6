using Grimtread.Model.Equipment;
using Grimtread.Model.Vehicles;
using static Grimtread.Client.Unplaced.Upgrades.UpgradeTankStat;

namespace Grimtread.Client.Unplaced.Upgrades;

/// <summary>The five values and increments that feed the stat rows of one vehicle or gear.</summary>
public sealed class UpgradeTankStatConfiguration
{
    private readonly (StatNumber Value, StatNumber Delta)[] _stats = new (StatNumber, StatNumber)[Enum.GetValues<Stat>().Length];

    /// <summary>The position, among the rows that animate one after another, of the row that is drawn next.</summary>
    public int DeltaIndex { get; private set; }

    /// <summary>The stats of a vehicle, with the increments that lead to its next configuration.</summary>
    public static UpgradeTankStatConfiguration Between(VehicleConfig current, VehicleConfig next, int abilityDamage)
    {
        var stats = new UpgradeTankStatConfiguration();
        stats.Set(Stat.Health, current.Health, next.Health - current.Health);
        stats.Set(Stat.Damage, current.AmmoDamage, next.AmmoDamage - current.AmmoDamage);
        stats.Set(Stat.Range, current.AmmoMaxRangeStanding, next.AmmoMaxRangeStanding - current.AmmoMaxRangeStanding);
        stats.Set(Stat.Speed, current.ForwardMaxSpeed, next.ForwardMaxSpeed - current.ForwardMaxSpeed);
        stats.Set(Stat.Ability, abilityDamage, 0);
        return stats;
    }

    /// <summary>Sets a stat to a gear improvement, in percent.</summary>
    public static void ConfigurateForGearBaseImprovement(
        UpgradeTankStatConfiguration configuration, GearConfig.BaseImprovement? improvement)
    {
        if (improvement == null)
            return;

        var (stat, percent) = Convert(improvement);
        configuration.Set(stat, percent, configuration.Get(stat).Delta);
    }

    /// <summary>Sets a stat's increment to the difference between its value and a gear improvement.</summary>
    public static void ConfigurateForGearDeltaBaseImprovement(
        UpgradeTankStatConfiguration configuration, GearConfig.BaseImprovement? improvement)
    {
        if (improvement == null)
            return;

        var (stat, percent) = Convert(improvement);
        var value = configuration.Get(stat).Value;
        configuration.Set(stat, value, percent with { Value = percent.Value - value.Value });
    }

    public (StatNumber Value, StatNumber Delta) Get(Stat stat) => _stats.ElementAtOrDefault((int)stat);

    public void Set(Stat stat, StatNumber value, StatNumber delta) => _stats[(int)stat] = (value, delta);

    /// <summary>Orders the stat's row to animate after all earlier rows that have an increment.</summary>
    public void ValidateVehicleDeltaIndex(Stat stat) => DeltaIndex = _stats.Take((int)stat).Count(entry => entry.Delta.Value > 0f);

    /// <summary>Orders a gear's secondary stat to animate after its primary one.</summary>
    public void ValidateGearDeltaIndex(UpgradeTankStatConfiguration primary, UpgradeTankStatConfiguration secondary)
    {
        if (this == secondary && this != primary && primary._stats.Any(entry => entry.Delta.Value > 0f))
            DeltaIndex = 1;
    }

    private static (Stat Stat, StatNumber Percent) Convert(GearConfig.BaseImprovement improvement)
    {
        StatNumber exact = improvement.Value * 100f;
        StatNumber whole = (int)MathF.Ceiling(exact.Value - 0.001f);
        return improvement.ImprovementType switch
        {
            GearConfig.BaseImprovement.Type.Damage => (Stat.Damage, whole),
            GearConfig.BaseImprovement.Type.Health => (Stat.Health, whole),
            GearConfig.BaseImprovement.Type.Ability => (Stat.Ability, whole),
            GearConfig.BaseImprovement.Type.Speed => (Stat.Speed, exact),
            GearConfig.BaseImprovement.Type.Range => (Stat.Range, exact),
            var type => throw new ArgumentOutOfRangeException(nameof(improvement), type, "unknown improvement type"),
        };
    }
}
