using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Client.Vehicles.Aiming;
using Grimtread.Client.Vehicles.Audio;
using Grimtread.Client.Vehicles.Looks;
using Grimtread.Client.Vehicles.Movement;
using Grimtread.Client.Vehicles.Shooting;
using Grimtread.Model;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Physics;

namespace Grimtread.Client.Vehicles.Templates;

/// <summary>Builds the battle object of one vehicle from its model. Its configuration chooses the kind of muzzle and sounds.</summary>
internal sealed class VehicleTemplate(VehicleConfig.Identifier identifier)
{
    // Tall enough for the shots of the highest muzzle.
    private const float HitHeight = 3.2f;

    // The hit box is larger than the solid body, so that a dash notices its victim before it bounces off.
    private const float HitMargin = 0.2f;

    // Half the width of the strip along the hull that shows the side, as a share of the vehicle's width.
    private const float SideStrip = 0.28f;

    private static readonly Material TyreMarks = new("trail") { Queue = 2350, Color = Color.Hex("#3A2A20").WithAlpha(0.2f) };

    private static readonly AnimatorGraph Leap = new AnimatorGraph()
        .State("Rest", 0f, static (animator, _) => Pose(animator, 0f, 1f))
        .State("Jump", 0.9f, static (animator, t) => Pose(animator, -28f * MathF.Sin(MathF.Sqrt(t) * MathF.PI) + 14f * t, 1f))
        .State("Land", 0.25f, static (animator, t) => Pose(animator, 0f, 1f - 0.3f * MathF.Sin(t * MathF.PI)), next: "Rest")
        .Change(null, "Jump", "StartJump")
        .Change(null, "Land", "EndJump");

    private readonly VehicleConfig _config = Application.Get<VehicleConfigStorage>().GetConfig(identifier)!;
    private readonly VehicleModel _model = VehicleModels.Get(identifier);
    private readonly SceneObject _root = new(identifier.ToString()) { Layer = ClientConfig.Layer.Character.Id };

    private Transform Root => _root.Transform;

    private float Diameter => _model.Size.y * 1.3f;

    public SceneObject Build()
    {
        var vehicle = _root.Add<VehicleBehaviour>(); // first, so that the view is valid when its parts are set up
        var suspension = Root.AddChild("suspension");
        var view = VehicleView.Create(_model, Skins.All[0].Texture, suspension);
        vehicle.Movement = _root.Add(new VehicleMovement { VisualTransform = suspension, IsWheelVehicle = _model.Wheel != null });
        vehicle.Shooting = _root.Add<VehicleShooting>();
        vehicle.Aiming = _root.Add<VehicleAiming>();
        vehicle.Control = AddControl();
        vehicle.Health = _root.Add<VehicleHealth>();
        vehicle.Visual = AddVisual(view);
        vehicle.Animator = _root.Add(new VehicleAnimator { AnimatedObjects = [.. view.Body], ShotBounceAmplitude = Recoil() });
        vehicle.Audio = AddAudio();
        vehicle.AimContainer = Root.AddChild("aim").Object.Add<VehicleAimContainer>();
        _root.Add<VehicleExternalEffects>();
        _root.Add(new VehiclePoolable { VehicleBehaviour = vehicle });
        AddDirectionArrow();
        return _root;
    }

    private static void Pose(Animator animator, float pitch, float height) =>
        (animator.Transform.LocalRotation, animator.Transform.LocalScale) = (Quaternion.Euler(pitch, 0f, 0f), new Vector3(1f, height, 1f));

    private float Recoil() => _config.ShotMode == ShotConfig.Mode.Single ? 0.14f : 0.04f;

    private VehicleControl AddControl()
    {
        var radius = _config.SizeX * 0.46f;
        var reach = _config.SizeY / 2f - radius;
        return _root.Add(new VehicleControl
        {
            PhysicsBody = _root.Add<RigidBody>(),
            CollisionColliders =
            [
                _root.Add(new SphereCollider { Radius = radius, Center = new Vector3(0f, 0.6f, reach) }),
                _root.Add(new SphereCollider { Radius = radius, Center = new Vector3(0f, 0.6f, -reach) }),
            ],
            HitCollider = _root.Add(new BoxCollider
            {
                IsTrigger = true,
                Center = Vector3.Up * (HitHeight / 2f),
                Size = new Vector3(_config.SizeX + HitMargin, HitHeight, _config.SizeY + 4f * HitMargin),
            }),
        });
    }

    private VehicleVisual AddVisual(VehicleView view)
    {
        var underlay = Root.AddUnderlay(Diameter);
        var shadow = _root.Add(new GroundShadow { Size = _model.Size, Height = 1.2f });
        var deck = new Vector3(0f, 1.2f, -_model.Size.y * 0.3f);
        view.Body[0].Material!.SetFloat("_SideWidth", _model.Size.x * SideStrip);
        return _root.Add(new VehicleVisual
        {
            Renderers = [.. view.Body, .. view.Tracks, .. view.Wheels, underlay, shadow, AddAbilityRing()],
            Underlay = underlay,
            Skin = _root.Add(new VehicleSkin { Renderers = [.. view.Body, .. view.Wheels] }),
            Tower = view.Turret,
            VehicleMuzzle = MuzzleTemplate.Add(_root, view, _config),
            RunningGear = AddRunningGear(view),
            DamageSparks = Root.AddParticles("sparks", Particles.Sparks(0, 5f, 0.12f).Streaming(4f)).Placed(deck),
            DamageSmoke = Root.AddParticles("smoke", Particles.Smoke(0, 1.7f).Streaming(7f)).Placed(deck),
            DamageFire = Root.AddParticles("fire", Particles.Flames(26f, 1.1f, 2.4f, 0.45f).Emitting(20f, new Vector3(1f, 0.5f, 0f)))
                .Placed(deck, pitch: -90f),
            Healing = Root.AddParticles("healing", Particles.Motes(16f, 0.45f, EffectLooks.Gain, 2.8f)).Placed(Vector3.Up),
            Empowered = Root.AddParticles("stealth", Particles.Motes(18f, 0.36f, EffectLooks.Electric, 3f)).Placed(Vector3.Up),
            DashFront = AddDashJet(yaw: 180f),
            DashBack = AddDashJet(yaw: 0f),
            Immune = Root.AddMesh("shield", GroundShapes.Square, new Material("shield"), Vector3.Up * 0.9f, Vector3.One * Diameter * 1.1f)
                .Inactive(),
            LeapAnimator = view.Object.Add(new Animator { Plan = Leap }),
        });
    }

    private ParticleGroup AddDashJet(float yaw) => Root.AddParticles(
            "dash",
            Particles.Flames(110f, 1.3f, 5f, 0.35f).Emitting(10f, new Vector3(1.6f, 0.2f, 0.6f)),
            Particles.Haze(0, 2f, 3f, 0.7f, EffectLooks.Dust).Streaming(36f).Emitting(70f, new Vector3(_model.Size.x, 0f, 0.6f)))
        .Placed(new Vector3(0f, 0.7f, _model.Size.y * (yaw == 0f ? 0.5f : -0.5f)), yaw: yaw);

    private VehicleRunningGear AddRunningGear(VehicleView view)
    {
        var dust = Particles.Haze(0, 1.5f, 2.5f, 0.7f, EffectLooks.Dust).Streaming(26f);
        dust.Emitter = new Emitter
        {
            Position = new Vector3(0f, 0.2f, -_model.Size.y * 0.45f), Scale = Vector3.Right * _model.Size.x, Angle = 180f,
        };
        if (view.Wheels.Count > 0)
            _root.Add(new VehicleWheelsSteering
            {
                Wheels = [.. view.Wheels.Take(2).Select(wheel => wheel.Transform.Parent!)], MaxAngle = 34f,
            });

        return _root.Add(new VehicleRunningGear
        {
            Tracks = [.. view.Tracks],
            Wheels = [.. view.Wheels.Select(wheel => wheel.Transform)],
            Trails = [AddTyreMarks(-1f), AddTyreMarks(1f)],
            Dust = Root.AddParticles("dust", dust),
            CityDustColor = EffectLooks.Ash,
            DesertDustColor = EffectLooks.Dust,
        });
    }

    private TrailRenderer AddTyreMarks(float side) =>
        Root.AddChild("tyre marks", new Vector3(side * _model.Size.x * 0.39f, 0f, -_model.Size.y * 0.3f)).Object.Add(new TrailRenderer
        {
            IsEmitting = false, IsLying = true, StartWidth = 0.45f, EndWidth = 0.45f, Lifetime = 1.1f, PieceLength = 0.7f,
            Colors = EffectLooks.FadeOut, SharedMaterial = TyreMarks,
        });

    private MeshRenderer AddAbilityRing()
    {
        var holder = Root.AddChild("ability ring");
        holder.LocalScale = Vector3.One * Diameter * 1.18f;
        var ring = holder.AddMesh("ring", EffectMeshes.DashedRing, EffectLooks.Layer).Inactive();
        holder.Object.Add(new VehicleAbilityIndicator
        {
            MeshRenderer = ring, InUseColor = EffectLooks.Aim, ScalePunch = Vector3.One * 0.3f,
            HeroColor = EffectLooks.Own, AllyColor = EffectLooks.Ally, EnemyColor = EffectLooks.Enemy,
        });
        return ring;
    }

    private void AddDirectionArrow()
    {
        var arrow = Root.AddChild("direction").Inactive();
        arrow.AddMesh(
            "arrow", EffectMeshes.Arrow,
            new Material("layer") { Color = EffectLooks.Aim.WithAlpha(0.8f) }, Vector3.Forward * Diameter * 0.64f);
        _root.Add(new VehicleDirectionArrowContainer { Arrow = arrow.Object });
    }

    private VehicleAudio AddAudio()
    {
        var audio = _config.AmmoCharging
            ? new TeslaVehicleAudio
            {
                ChargeSource = _root.AddSource(AudioSourceType.Tank),
                Charge = WeaponParts.Sound("tesla-charge"),
                AttackLine = WeaponParts.Sound("shot-tesla"),
                AttackSplash = WeaponParts.Sound("lightning"),
            }
            : new VehicleAudio();
        audio.EngineSource = _root.AddSource(AudioSourceType.Tank);
        audio.CannonSource = _root.AddSource(AudioSourceType.Tank);
        audio.EffectSource = _root.AddSource(AudioSourceType.Tank);
        audio.AbilitySource = _root.AddSource(AudioSourceType.Tank);
        audio.HitSource = _root.AddSource(AudioSourceType.Tank);
        audio.RamDamage = WeaponParts.Sound("ram");
        audio.SpawnEffect = WeaponParts.Sound("spawn");
        return _root.Add(audio);
    }
}
