using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Templates;

/// <summary>The templates of the ability ammunition that is thrown or lies on the ground.</summary>
internal static class AbilityTemplates
{
    public static void Register()
    {
        var names = AmmoRegistry.Instance!;
        WeaponParts.RegisterAmmo(names.Mine, BuildMine);
        WeaponParts.RegisterAmmo(names.AirStrike, BuildBeacon);
        WeaponParts.RegisterAmmo(names.RocketStrike, BuildRocket);
        WeaponParts.RegisterAmmo(names.FireWall, BuildFireWall);
        WeaponParts.RegisterAmmo(names.Napalm, root => new NapalmBehaviour { Colorizer = AddCanister(root, 1.4f, out _) });
        WeaponParts.RegisterAmmo(names.Pollution, root => new PollutionBehaviour { Colorizer = AddCanister(root, 1.4f, out _) });
        WeaponParts.RegisterAmmo(names.FlashBang, root => new FlashBangBehaviour { Colorizer = AddCanister(root, 1f, out _) });
        WeaponParts.RegisterAmmo(
            names.DoubleRocketFragment, root => new DoubleRocketFragmentBehaviour { Colorizer = AddCanister(root, 0.6f, out _) });
        WeaponParts.RegisterAmmo(
            names.SmokeGrenade,
            root => new SmokeGrenadeBehaviour { Colorizer = AddCanister(root, 0.9f, out var canister), Canister = canister });
        WeaponParts.RegisterAmmo(names.SmokeGrenadeZone, root => new SmokeGrenadeAttackZoneBehaviour { Zone = root.Transform.AddZone() });
    }

    private static AmmoTeamColorizer AddCanister(SceneObject root, float size, out Transform canister)
    {
        var can = root.Transform.AddMesh(
            "canister", OrdnanceModels.Canister, EffectLooks.Painted, Vector3.Up * (0.3f * size), Vector3.One * size);
        root.Add(new GroundShadow { Size = Vector2.One * (0.6f * size), Height = 0f });
        canister = can.Transform;
        return root.AddColorizer(can, root.AddTrail(0.3f * size, 0.25f));
    }

    private static AmmoBehaviour BuildBeacon(SceneObject root) => new AirSrikeBehavior
    {
        Colorizer = AddCanister(root, 1.3f, out var canister),
        SpinningPart = canister,
        TimeBeforeExplosion = ExplosionTemplates.BombFallSeconds,
        TimeAfterExplosion = 0.1f,
        TimeBeforeLanding = 0.05f,
    };

    private static AmmoBehaviour BuildRocket(SceneObject root)
    {
        var model = root.Transform.AddChild("model");
        return new RocketStrikeBehaviour
        {
            Colorizer = root.AddColorizer(ShotTemplates.AddRocket(model, 1.5f)),
            Rocket = model.Object,
            Trail = root.Transform.AddParticles("smoke", Particles.Haze(0, 0.9f, 0.6f, 0.55f, EffectLooks.Ash).Streaming(28f)),
        };
    }

    private static AmmoBehaviour BuildMine(SceneObject root)
    {
        var model = root.Transform.AddMesh("mine", OrdnanceModels.Mine, EffectLooks.Painted);
        var mark = root.Transform.AddMesh("mark", EffectMeshes.Underlay, EffectLooks.Layer, scale: Vector3.One * 1.3f);
        return new MineBehavior
        {
            Colorizer = root.AddColorizer(model, mark),
            Model = model.Object,
            AllyMark = mark.Object,
            Zone = root.Transform.AddZone().Inactive(),
            Blast = root.Transform.AddParticles("blast", Particles.Blast(2f)).Placed(Vector3.Up * 0.5f),
            Source = root.AddSource(AudioSourceType.Ammo),
            ActivationSound = WeaponParts.Sound("mine-beep"),
            ExplosionSound = WeaponParts.Sound("explosion-large"),
        };
    }

    private static AmmoBehaviour BuildFireWall(SceneObject root)
    {
        var outline = root.Transform.AddMesh("outline", EffectMeshes.Lane, EffectLooks.Layer);
        var burnt = new Material("layer") { Queue = 2500, Color = Color.Hex("#33201A").WithAlpha(0.5f) };
        return new FireWallBehaviour
        {
            Colorizer = root.AddColorizer(outline),
            Outline = outline.Object,
            BurnedUnderlay = root.Transform.AddMesh("burnt ground", EffectMeshes.SoftStrip, burnt),
            Flames = root.Transform.AddParticles(
                    "flames", Particles.Flames(150f, 1.9f, 4.4f, 0.6f), Particles.Smoke(0, 2.2f, 1.1f).Streaming(8f),
                    Particles.Sparks(0, 7f).Streaming(24f).Emitting(30f))
                .Placed(Vector3.Up * 0.3f, pitch: -90f),
            Source = root.AddSource(AudioSourceType.Ammo),
            Sound = WeaponParts.Sound("burning"),
        };
    }
}
