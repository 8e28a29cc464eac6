using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Wrecks;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Grimtread.Client.Vehicles.Templates;

/// <summary>Builds a vehicle's wreck: a burning hull that can be pushed, and a turret and scrap that fly off.</summary>
internal static class WreckTemplate
{
    private const float Lifetime = 7.5f;
    private static readonly Material Burnt = new("wreck") { Color = new Color(0.46f, 0.4f, 0.37f) };

    public static SceneObject Build(VehicleModel model)
    {
        var root = new SceneObject(model.Name + " wreck");
        var hull = root.Transform.AddMesh("hull", model.Hull, Burnt, scale: new Vector3(1f, 0.85f, 1f));
        if (model.Belt != null)
        {
            hull.Transform.AddMesh("track", model.Belt, Burnt);
            hull.Transform.AddMesh("track", model.Belt, Burnt, scale: new Vector3(-1f, 1f, 1f));
        }

        var turret = root.Transform.AddMesh("turret", model.Turret, Burnt, model.TurretPlace);
        if (model.Gun != null)
            turret.Transform.AddMesh("gun", model.Gun, Burnt, model.GunPlace);

        List<LoosePiece> pieces = [turret.Object.Add(new LoosePiece { Mass = 250f, Radius = 0.45f })];
        for (var i = 0; i < 4; i++)
        {
            var corner = new Vector3(i % 2 == 0 ? 0.9f : -0.9f, 0.7f, i < 2 ? 1f : -1f);
            var scrap = root.Transform.AddMesh("scrap", model.Wheel ?? OrdnanceModels.Scrap, Burnt, corner);
            pieces.Add(scrap.Object.Add(new LoosePiece { Mass = 215f + 25f * i, Radius = 0.2f }));
        }

        hull.Object.Add(new VehicleCorpse
        {
            Shadows =
            [
                hull.Object.Add(new GroundShadow { Size = model.Size * 1.1f, Height = 0.6f }),
                turret.Object.Add(new GroundShadow { Size = Vector2.One * 1.2f, Height = 0f }),
            ],
            Renderers = [.. root.AllInChildren<MeshRenderer>(includeInactive: true)],
            Colliders = [hull.Object.Add(new SphereCollider { Radius = model.Size.x * 0.45f, Center = Vector3.Up * 0.5f })],
            Particles = hull.Transform.AddParticles("fire", Particles.Bonfire(1.9f)).Placed(model.TurretPlace, pitch: -90f),
        });
        root.Add(new AutoDestroyable { TimeTillDestroy = Lifetime });
        root.Add(new VehicleExplosion
        {
            Pieces = [.. pieces],
            Hull = hull.Object.Add(new RigidBody { Mass = 40f, Damping = 4f }),
            DeathAudioSource = root.AddSource(AudioSourceType.Tank),
        });
        return root;
    }
}
