using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Battle.MapObjects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Deployables;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.Templates;

namespace Grimtread.Client.Vehicles.Templates;

/// <summary>The templates of the turret and the tracked mine.</summary>
internal static class DeployableTemplates
{
    private const float HitHeight = 3.2f;

    private static readonly AnimatorGraph Recoil = new AnimatorGraph()
        .State("Rest", 0f)
        .State("Shot", 0.18f, static (animator, t) => animator.Transform.LocalPosition = Vector3.Forward * (0.25f * (t - 1f)));

    public static void Register()
    {
        ObjectTemplates.Register(UnitsRegistry.Instance!.Turret, BuildTurret);
        ObjectTemplates.Register(UnitsRegistry.Instance!.TrackedMine, BuildTrackedMine);
    }

    private static SceneObject BuildTurret()
    {
        var root = new SceneObject("turret") { Layer = ClientConfig.Layer.Character.Id };
        var turret = root.Add<TurretBehaviour>();
        var model = root.Transform.AddMesh("base", OrdnanceModels.TurretBase, EffectLooks.Painted).Transform;
        model.Object.Layer = root.Layer;
        model.Object.Add(new BoxCollider { Center = Vector3.Up * (HitHeight / 2f), Size = new Vector3(1.6f, HitHeight, 1.6f) });
        model.Object.Add(new GroundShadow { Size = Vector2.One * 1.5f });
        var tower = model.AddChild("tower", Vector3.Up * 0.8f);
        var head = tower.AddMesh("head", OrdnanceModels.TurretHead, EffectLooks.Painted);
        var muzzle = tower.AddChild("muzzle", new Vector3(0f, 0.28f, 1.35f));
        turret.DeliveryBox =
            AddDeliveryBox(root, model.Object, root.Transform.AddMesh("open box", OrdnanceModels.OpenCrate, EffectLooks.Painted).Object);
        turret.Shooting = root.Add<TurretShooting>();
        turret.Control = root.Add<TurretControl>();
        turret.Visual = root.Add(new TurretVisual
        {
            Tower = tower,
            Head = head,
            Muzzle = muzzle,
            MuzzleFlash = muzzle.AddParticles("flash", Particles.Flash(2f, 0.06f), Particles.Blaze(3, 0.8f)),
            Underlay = model.AddUnderlay(3.2f),
            Recoil = head.Object.Add(new Animator { Plan = Recoil }),
        });
        root.Add<TurretHealth>();
        root.Add(new TurretAudio
        {
            ShootSource = root.AddSource(AudioSourceType.Tank),
            EffectSource = root.AddSource(AudioSourceType.Tank),
            TurretShot = WeaponParts.Sound("shot-light", 0.7f),
            TurretOpen = WeaponParts.Sound("deploy"),
        });
        return root;
    }

    private static SceneObject BuildTrackedMine()
    {
        var root = new SceneObject("tracked mine") { Layer = ClientConfig.Layer.Character.Id };
        var mine = root.Add<TrackedMineBehaviour>();
        var model = root.Transform.AddMesh("model", OrdnanceModels.TrackedMine, EffectLooks.Painted);
        model.Object.Layer = root.Layer;
        model.Object.Add(new BoxCollider
        {
            IsTrigger = true, Center = Vector3.Up * (HitHeight / 2f), Size = new Vector3(1.4f, HitHeight, 1.8f),
        });
        model.Object.Add(new GroundShadow { Size = new Vector2(1.4f, 1.8f), Height = 0.6f });
        var beacon = Particles.Flash(2.4f, 0.2f).Streaming(3f);
        mine.Activation = root.Transform.AddParticles("beacon", beacon).Placed(Vector3.Up).PlayingOnEnable().Inactive().Object;
        mine.Colorizer = root.AddColorizer(model, beacon);
        mine.Underlay = root.Transform.AddUnderlay(2.8f);
        mine.Underlay.IsEnabled = false;
        mine.CollisionCollider = root.Add(new SphereCollider { Radius = 0.75f, Center = Vector3.Up * 0.5f, IsEnabled = false });
        mine.DeliveryBox = AddDeliveryBox(root, model.Object, root.Transform.AddChild("open box").Object);
        mine.Movement = root.Add(new TrackedMineMovement { Body = root.Add(new RigidBody { Mass = 100f }) });
        mine.EffectSource = root.AddSource(AudioSourceType.Tank);
        mine.MineOpen = WeaponParts.Sound("deploy");
        root.Add<TrackedMineControl>();
        root.Add<TrackedMineHealth>();
        return root;
    }

    private static DeliveryBox AddDeliveryBox(SceneObject root, SceneObject delivered, SceneObject openingBox)
    {
        var box = root.Transform.AddChild("delivery box");
        return box.Object.Add(new DeliveryBox
        {
            DeliveryObject = delivered,
            FlyingBox = box.AddMesh("box", OrdnanceModels.Crate, EffectLooks.Painted).Object,
            OpeningBox = openingBox,
        });
    }
}
