using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Vehicles.Aiming;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Client.Vehicles.Shooting;
using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;

namespace Grimtread.Client.Vehicles.Templates;

/// <summary>Adds the muzzle part that fits a vehicle's gun, with its exit points and flashes.</summary>
internal static class MuzzleTemplate
{
    public static VehicleMuzzle Add(SceneObject root, VehicleView view, VehicleConfig config)
    {
        Transform[] points = [.. view.Model.Muzzles.Select(position => view.Gun.AddChild("muzzle", position))];
        var muzzle = Create(view, config, points[0]);
        muzzle.RegularMuzzles = muzzle.AbilityMuzzles = points;
        muzzle.AbilityFlashes = muzzle.RegularFlashes = [.. points.Select(point => point.AddParticles("flash", Flash(config)))];
        muzzle.Colorizer = AddColorizer(root, muzzle);
        if (config.AbilityIdentifier is AbilityConfig.Identifier.Mines or AbilityConfig.Identifier.FireWall
            or AbilityConfig.Identifier.SmokeGrenade or AbilityConfig.Identifier.Pollution or AbilityConfig.Identifier.FlashBang)
        {
            var launcher = view.Turret.AddChild("launcher", Vector3.Up * 0.6f);
            muzzle.AbilityMuzzles = [launcher];
            muzzle.AbilityFlashes = [launcher.AddParticles("flash", Particles.Haze(4, 1.4f, 4f, 0.5f, EffectLooks.Ash))];
        }

        if (config.Aim == AimType.Position && view.Model.Gun != null)
            view.Gun.Object.Add(new BarrelAim { MinRangeRotation = -58f, MaxRangeRotation = -32f });

        return root.Add(muzzle);
    }

    private static VehicleMuzzle Create(VehicleView view, VehicleConfig config, Transform point) => config switch
    {
        { AmmoCharging: true } => new VehicleMuzzleDynamic
        {
            ChargingEffect = point.AddParticles("charging", Particles.Sparks(0, 4f, 0.12f, EffectLooks.Electric).Streaming(30f)),
            ChargedEffect = point.AddParticles("charged", Particles.Flash(2.4f, 0.2f, EffectLooks.Electric).Streaming(12f)),
            Beams = [AddBeam(point), AddBeam(point), AddBeam(point)],
            BeamSeconds = 0.2f,
        },
        { Ammo: VehicleConfig.AmmoType.Flame } => new VehicleMuzzleFlame { RegularShotPeriod = config.ShootingCooldown * 1.5f },
        { ShotIdentifier: ShotConfig.Identifier.Torpedo } => new VehicleMuzzleTorpedo(),
        { ShotIdentifier: ShotConfig.Identifier.Rocket } when view.Model.Gun != null => new VehicleMuzzleRocket
        {
            Launcher = view.Gun, DefaultTowerTilt = view.Model.GunTilt, MinRangeRotation = view.Model.GunTilt, MaxRangeRotation = -42f,
        },
        _ => new VehicleMuzzle(),
    };

    private static AmmoTeamColorizer? AddColorizer(SceneObject root, VehicleMuzzle muzzle) => muzzle switch
    {
        VehicleMuzzleDynamic gun => root.AddColorizer(
            [.. gun.Beams.SelectMany(beam => beam.Object.AllInChildren<Renderer>(includeInactive: true)), .. gun.ChargingEffect.Systems]),
        VehicleMuzzleFlame => root.AddColorizer([.. muzzle.RegularFlashes.Select(jet => jet.Systems[0])]),
        _ => null,
    };

    private static Transform AddBeam(Transform point)
    {
        var beam = point.AddChild("beam").Inactive();
        beam.AddMesh("bolt", EffectMeshes.Bolt, EffectLooks.Trail, Vector3.Forward, new Vector3(0.4f, 1f, 1f));
        return beam;
    }

    /// <summary>A jet and, as the first system, the wider flames behind it that take the team colour and outline it.</summary>
    private static ParticleSystem[] Jet(Gradient colors, float size, float speed, float endSize, float gravity)
    {
        var outline = Particles.Flames(70f, size * 1.3f, speed, 0.8f, endSize * 0.8f);
        var core = Particles.Flames(90f, size * 0.9f, speed, 0.8f, endSize);
        (outline.ColorOverLifetime, outline.Gravity, outline.SortingOrder) = (EffectLooks.FadeOut, gravity, 0);
        (core.ColorOverLifetime, core.Gravity) = (colors, gravity);
        return [outline, core];
    }

    private static ParticleSystem[] Flash(VehicleConfig config) => config.ShotIdentifier switch
    {
        _ when config.AmmoCharging =>
            [Particles.Flash(3.2f, 0.12f, EffectLooks.Electric), Particles.Sparks(10, 9f, 0.2f, EffectLooks.Electric)],
        ShotConfig.Identifier.Flame when config.ConfigId == VehicleConfig.Identifier.TankAcid =>
            Jet(EffectLooks.Acid, size: 0.8f, config.AmmoSpeed, endSize: 3.2f, gravity: 1.5f),
        ShotConfig.Identifier.Flame => Jet(EffectLooks.Flame, size: 1.1f, config.AmmoSpeed, endSize: 2.8f, gravity: -1.5f),
        ShotConfig.Identifier.Light => [Particles.Flash(2f, 0.06f), Particles.Blaze(3, 0.8f)],
        ShotConfig.Identifier.Buck => [Particles.Flash(2.4f, 0.07f), Particles.Blaze(3, 1f, angle: 24f)],
        ShotConfig.Identifier.Rocket or ShotConfig.Identifier.Torpedo =>
            [Particles.Flash(2.6f, 0.08f), Particles.Haze(3, 1.5f, 3f, 0.6f, EffectLooks.Ash)],
        _ =>
        [
            Particles.Flash(4f, 0.1f), Particles.Blaze(7, 1.4f, angle: 22f), Particles.Fireball(3, 1.3f, 0.16f),
            Particles.Haze(5, 1.7f, 7f, 0.65f, EffectLooks.Ash).Emitting(40f),
        ],
    };
}
