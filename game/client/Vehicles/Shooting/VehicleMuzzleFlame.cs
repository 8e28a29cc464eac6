using Grimtread.Client.Art.Effects;
using Vek.Engine.Hosting;
using Vek.Simulation.Ammunition;
using Vek.Toolkit.Effects;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>A flame jet that keeps burning while shots follow each other.</summary>
public sealed class VehicleMuzzleFlame : VehicleMuzzle
{
    /// <summary>Seconds for which the jet burns after a shot.</summary>
    public float RegularShotPeriod = 0.5f;

    public float AbilityShotPeriod = 0.5f;

    private float _regularEndTime;
    private float _abilityEndTime;

    protected override void OnSetup()
    {
        var reach = PlaneMath.InverseLerp(5f, 20f, Config.GetAmmoMaxRange(false));
        foreach (var system in RegularFlashes.SelectMany(flash => flash.Systems))
        {
            system.SetStartLifetime(0.58f * reach + 0.12f, 1.56f * reach + 0.24f);
            system.SetShapeAngle(Config.AimConeAngle / 2f);
        }

        _regularEndTime = _abilityEndTime = 0f;
        base.OnSetup();
    }

    // Not the view's update: the jet must also go out after the round has ended.
    protected override void OnUpdate()
    {
        Burn(RegularFlashes, _regularEndTime);
        Burn(AbilityFlashes, _abilityEndTime);
    }

    protected override void OnRegularShoot(byte shotIndex, AmmoConfig ammoConfig, Ammo? ammo) =>
        Burn(RegularFlashes, _regularEndTime = FrameTime.Elapsed + RegularShotPeriod);

    protected override void OnAbilityShoot(byte shotIndex, AmmoConfig ammoConfig) =>
        Burn(AbilityFlashes, _abilityEndTime = FrameTime.Elapsed + AbilityShotPeriod);

    private static void Burn(ParticleGroup[] jets, float endTime)
    {
        if (jets.Length > 0)
            jets[0].IsEmitting = FrameTime.Elapsed < endTime;
    }
}
