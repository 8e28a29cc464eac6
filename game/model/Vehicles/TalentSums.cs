using Grimtread.Model.Abilities;

namespace Grimtread.Model.Vehicles;

/// <summary>The total bonuses of a player's talents. They add up rather than compound: two points of 10% give 20%.</summary>
internal readonly struct TalentSums
{
    private readonly Dictionary<TalentType, float> _sums = [];

    public TalentSums(VehicleConfig.Identifier vehicle, IReadOnlyList<short>? talents)
    {
        if (talents == null || talents.Count == 0)
            return;

        var trees = Application.Get<VehicleTalentsConfigStorage>();
        foreach (var id in talents)
        {
            if (trees.GetTalentConfig(vehicle, id) is { } node)
                _sums[node.Type] = Of(node.Type) + (node.Type == TalentType.AddAmmo ? (int)node.Value : node.Value);
        }
    }

    public void ApplyTo(VehicleConfig vehicle)
    {
        vehicle.MaxAmmo += (int)Of(TalentType.AddAmmo);
        vehicle.Health += (int)(Of(TalentType.AddHealthFactor) * vehicle.Health);
        vehicle.ForwardMaxSpeed += vehicle.ForwardMaxSpeed * Of(TalentType.AddSpeedFactor);
        vehicle.RearMaxSpeed += vehicle.RearMaxSpeed * Of(TalentType.AddSpeedFactor);
        vehicle.ReloadPeriod = Reduce(vehicle.ReloadPeriod, TalentType.ReduceReloadFactor);
        vehicle.AmmoDamage += (int)(Of(TalentType.AddDamageFactor) * vehicle.AmmoDamage);
        vehicle.AmmoSpeed += Of(TalentType.AddProjectileSpeedFactor) * vehicle.AmmoSpeed;
        vehicle.AmmoWidth += Of(TalentType.AddProjectileSizeFactor) * vehicle.AmmoWidth;
        vehicle.AmmoMaxRangeStanding += Of(TalentType.AddProjectileRangeFactor) * vehicle.AmmoMaxRangeStanding;
    }

    public void ApplyTo(AbilityConfig ability)
    {
        ability.MaxRange += Of(TalentType.AddAbilityRangeFactor) * ability.MaxRange;
        ability.PowerRequired = Reduce(ability.PowerRequired, TalentType.ReduceAbilityPowerRequiredFactor);
        ability.Damage += (int)(Of(TalentType.AddAbilityDamageFactor) * ability.Damage);
    }

    private float Of(TalentType type) => _sums.GetValueOrDefault(type);

    private float Reduce(float value, TalentType type) => Math.Max(0, value - Of(type) * value);
}
