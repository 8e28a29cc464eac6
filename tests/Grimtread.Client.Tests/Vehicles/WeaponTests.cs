using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Battle.Input;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Client.Vehicles.Aiming;
using Grimtread.Client.Vehicles.Audio;
using Grimtread.Client.Vehicles.Shooting;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Ammunition;
using Grimtread.Model.Maps;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Drawing;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.Scenes;
using Vek.Engine.Templates;
using Vek.Simulation.Client;
using Vek.Simulation.Obstacles;
using Vek.Testing;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tests.Vehicles;

public sealed class WeaponTests
{
    private readonly List<bool> _wasRinged = [];
    private SceneObject? _ring;

    public static TheoryData<VehicleConfig.Identifier> Vehicles => [.. VehicleModels.Identifiers];

    public static TheoryData<VehicleConfig.Identifier> VehiclesWithAttackingAbility =>
        [.. VehicleModels.Identifiers.Where(vehicle => vehicle != VehicleConfig.Identifier.Sniper)];

    private static VehicleBehaviour Hero => FiringRange.Hero;

    // A limited gun has to turn the hull first.
    private static float AimSeconds => Hero.VehicleConfig.HasAimAngleLimits ? 1f : 0.1f;

    [Theory]
    [MemberData(nameof(Vehicles))]
    public void Every_gun_shows_its_shots_and_hurts_the_enemy_it_aims_at(VehicleConfig.Identifier vehicle)
    {
        using var client = TestRange.Open(new FiringRange(vehicle));
        using var log = new LogCapture();
        var target = FiringRange.Target!;
        List<AmmoBehaviour> shots = [];
        Hero.OnRegularShoot += shots.Add;

        client.Fire(target.Position2d, holdSeconds: AimSeconds);
        Assert.Equal(Hero.Shooting.MaxAmmoCount - 1, Hero.Shooting.LoadedAmmoCount);
        client.StepSeconds(1.5f);

        Assert.Equal(Hero.VehicleConfig.AmmoPerCascade, shots.Count);
        Assert.DoesNotContain(shots, shot => shot.IsOn);
        Assert.False(target.IsFullHealth);
        Assert.Empty(TemplateCheck.MissingReferences(Hero.Object));
        Assert.Empty(log.Errors);
    }

    [Theory]
    [MemberData(nameof(VehiclesWithAttackingAbility))]
    public void Every_attacking_ability_hurts_the_enemy_and_leaves_no_view_behind(VehicleConfig.Identifier vehicle)
    {
        using var client = TestRange.Open(new FiringRange(vehicle));
        using var log = new LogCapture();
        var target = FiringRange.Target!;
        List<AmmoBehaviour> shots = [];
        Hero.OnAbilityShoot += shots.Add;

        client.Fire(target.Position2d, useAbility: true, AimSeconds);

        client.RunUntil(() => !target.IsFullHealth, maxSeconds: 6);
        client.RunUntil(() => !shots.Exists(shot => shot.IsOn), maxSeconds: 8);
        Assert.Equal(Hero.Shooting.MaxAmmoCount, Hero.Shooting.LoadedAmmoCount);
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void Talents_lengthen_the_dash_and_the_fire_that_is_drawn()
    {
        const short longArm = 6; // the talent for a longer ability, in both vehicles' trees
        using (var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Talents = [longArm] }))
        {
            var start = Hero.Position2d;
            client.Fire(start + Vector2.Right, useAbility: true);
            client.StepSeconds(1.5f);
            Assert.True(Vector2.Distance(start, Hero.Position2d) > LengthenedRange());
        }

        using (var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankFire) { Talents = [longArm] }))
        {
            client.Fire(Hero.Position2d + Vector2.Right, useAbility: true);
            client.RunUntil(() => EngineScenes.Find<FireWallBehaviour>().Count > 0);
            Assert.Equal(LengthenedRange(), EngineScenes.Find<FireWallBehaviour>()[0].Outline.Transform.LocalScale.z, 0.2f);
        }

        static float LengthenedRange()
        {
            var (ability, plain) = (Hero.AbilityConfig01!, AbilityConfigStorage.GetAbilityConfig(Hero.AbilityConfig01!.ConfigId)!);
            Assert.True(ability.MaxRange > plain.MaxRange * 1.2f);
            return ability.MaxRange;
        }
    }

    [Theory]
    [InlineData(VehicleConfig.Identifier.TankHeavy02, 6)] // three shells through two enemies
    [InlineData(VehicleConfig.Identifier.TankHeavy04, 2)]
    [InlineData(VehicleConfig.Identifier.Electric, 5)]
    public void An_ability_that_pierces_its_victims_shows_a_hit_on_each_at_any_frame_rate(VehicleConfig.Identifier vehicle, int hits)
    {
        foreach (var frame in (float[])[1 / 60f, 1 / 15f])
        {
            using var client = TestRange.Open(new FiringRange(vehicle));
            var effects = ExplosionsRegistry.Instance!;
            var effect = vehicle == VehicleConfig.Identifier.Electric ? effects.LightningHit : effects.CannonHit;

            client.Fire(FiringRange.Target!.Position2d, useAbility: true, AimSeconds);
            for (var time = 0f; time < 0.95f; time += frame)
                client.StepFrame(frame);

            Assert.Equal(hits, EngineScenes.All.SelectMany(scene => scene.Roots).Count(root => root.IsActive && root.Name == effect));
        }
    }

    [Theory]
    [InlineData(VehicleConfig.Identifier.Arty02)]
    [InlineData(VehicleConfig.Identifier.TankAcid)]
    public void Ground_that_hurts_is_ringed_until_its_last_damage(VehicleConfig.Identifier vehicle)
    {
        using var client = TestRange.Open(new FiringRange(vehicle));
        client.Fire(FiringRange.Target!.Position2d, useAbility: true);
        client.RunUntil(() => EngineScenes.Find<LingeringExplosion>().Count > 0);
        _ring = EngineScenes.Find<LingeringExplosion>()[0].Zone.Object;
        var observer = new EventObserver<CharacterDamageEvent>(_ => _wasRinged.Add(_ring.IsActiveInHierarchy));

        client.StepSeconds(8f);

        observer.Unsubscribe();
        Assert.True(_wasRinged.Count > 8);
        Assert.DoesNotContain(false, _wasRinged);
        Assert.False(_ring.IsActiveInHierarchy);
    }

    [Theory]
    [MemberData(nameof(Vehicles))]
    public void The_vehicle_and_the_end_of_its_guns_range_are_on_screen_when_the_player_points_up_or_down(VehicleConfig.Identifier vehicle)
    {
        using var client = TestRange.Open(new FiringRange(vehicle));
        var (map, config) = (BattleLifecycle.Instance.MapConfig, Hero.VehicleConfig);
        (map.CameraMinPos, map.CameraMaxPos) = (Vector2.One * -100f, Vector2.One * 100f); // the range lies near the map's border
        CameraBehaviour.Instance!.Configurate(map);
        var reach = config.ShootOffset + (config.AmmoCharging ? config.AmmoMaxRangeCharged : config.AmmoMaxRangeStanding);
        var middle = new Vector2(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) / 2f;
        Keyboard.Press(Key.LeftAlt);

        foreach (var direction in (Vector2[])[Vector2.Up, -Vector2.Up])
        {
            Mouse.MoveTo(middle + direction * (middle.y * 0.9f));
            client.StepSeconds(1.5f);

            Assert.All([Hero.Position2d - direction * 2f, Hero.Position2d + direction * reach], point =>
                Assert.InRange(Camera.Main!.WorldToScreen(point.ToVector3()).y, 0f, DeviceInfo.ScreenHeight));
        }
    }

    [Fact]
    public void With_a_talent_for_a_longer_ability_the_pointer_reaches_further()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.Arty01) { Talents = [6] });
        var plainRange = AbilityConfigStorage.GetAbilityConfig(Hero.AbilityConfig01!.ConfigId)!.MaxRange;
        Keyboard.Press(Key.LeftAlt);
        Mouse.MoveTo(new Vector2(DeviceInfo.ScreenWidth / 2f, DeviceInfo.ScreenHeight - 1f));
        Mouse.Press(MouseButton.Right);

        client.StepSeconds(1.5f);

        Assert.True(Vector2.Distance(Hero.Position2d, Camera.Main!.ScreenToGround(Mouse.Position)!.Value.ToVector2()) > plainRange);
    }

    [Fact]
    public void Beams_take_the_colour_of_their_shooters_team()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.Electric) { Enemy = VehicleConfig.Identifier.Electric });

        Assert.All(BeamColors(Hero), color => Assert.Equal(EffectLooks.OwnShot, color));
        Assert.All(BeamColors(FiringRange.Target!), color => Assert.Equal(EffectLooks.EnemyShot, color));

        static IEnumerable<Color> BeamColors(VehicleBehaviour vehicle) => ((VehicleMuzzleDynamic)vehicle.Visual.VehicleMuzzle).Beams
            .Select(beam => beam.Object.AllInChildren<Renderer>(includeInactive: true).Single().Material!.Color);
    }

    [Theory]
    [InlineData(VehicleConfig.Identifier.TankMedium01, false)]
    [InlineData(VehicleConfig.Identifier.TankMedium01, true)]
    [InlineData(VehicleConfig.Identifier.TankHeavy02, false)] // a volley from two barrels
    public void A_shot_starts_and_appears_at_its_barrel_while_the_vehicle_drives_past(VehicleConfig.Identifier vehicle, bool useAbility)
    {
        using var client = TestRange.Open(new FiringRange(vehicle));
        List<(Vector2 Server, Vector2 View, Vector2 Barrel)> shots = [];
        void OnShot(AmmoBehaviour shot) => shots.Add((shot.Ammo.StartPosition, shot.Position2d, BarrelOf(shot.Ammo.ShotIndex)));
        Hero.OnRegularShoot += OnShot;
        Hero.OnAbilityShoot += OnShot;
        FiringRange.Drive(Vector2.Left);
        FiringRange.AimAt(Hero.Position2d + Vector2.Up * 10f, useAbility);
        client.StepSeconds(0.7f);

        var barrel = BarrelOf(0);
        FiringRange.Release();
        client.RunUntil(() => shots.Count > 0);

        Assert.Equal(barrel.x, shots[0].Server.x, 0.25f);
        Assert.Equal(shots[0].Barrel.x, shots[0].View.x, 0.25f);

        static Vector2 BarrelOf(int index) => Hero.Visual.VehicleMuzzle.GetRegularShootPosition(index).ToVector2();
    }

    [Fact]
    public void A_limited_gun_keeps_firing_ahead_while_its_hull_backs_away()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy04));
        var target = FiringRange.Target!;
        FiringRange.AimAt(target.Position2d, useAbility: false);
        client.StepSeconds(1.5f);
        var start = Hero.Position2d;

        FiringRange.Drive(Vector2.Left);
        client.Fire(target.Position2d, holdSeconds: 0.8f);
        client.StepSeconds(0.6f);

        Assert.True(Hero.Position2d.x < start.x - 2f);
        Assert.InRange(Vector2.Angle(Hero.Direction2d, Vector2.Right), 0f, 20f);
        Assert.False(target.IsFullHealth);
    }

    [Fact]
    public void A_vehicle_in_stealth_stays_half_visible_to_its_player_and_comes_back_afterwards()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.Sniper));
        var paint = Hero.Animator.AnimatedObjects[0].Material!;

        client.Fire(Vector2.Zero, useAbility: true);
        client.StepSeconds(0.6f);
        Assert.Equal(GameConfigStorage.ConfigModel.HidingArea.HidingUnitTransparency, paint.GetFloat("_Transparency"));

        client.RunUntil(() => paint.GetFloat("_Transparency") == 1f, maxSeconds: 8);
    }

    [Theory]
    [InlineData(true, 1)] // a tap aims by itself
    [InlineData(false, 0)] // a drag that ends in the dead zone is cancelled
    public void A_release_in_the_dead_zone_fires_only_when_it_was_a_tap(bool isTap, int expectedShots)
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01));

        BattleLifecycle.Instance.InputController.OnNewAttackState(new InputState { InDeathZone = true, AsButton = isTap });
        client.Step(2);
        FiringRange.Release();
        client.StepSeconds(0.6f);

        Assert.Equal(expectedShots, Hero.Shooting.MaxAmmoCount - Hero.Shooting.LoadedAmmoCount);
        Assert.Equal(isTap, !FiringRange.Target!.IsFullHealth);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void With_a_mouse_the_turret_follows_the_pointer_and_an_automatic_gun_starts_at_once(byte team)
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.JeepMachineGun) { Team = team });
        var point = Hero.Position2d + new Vector2(-6f, 3f);
        for (var frame = 0; frame < 60; frame++) // the camera leads toward the pointer
        {
            var pixel = Camera.Main!.WorldToScreen(point.ToVector3());
            Mouse.MoveTo(new Vector2(pixel.x, pixel.y));
            if (frame == 0)
                Keyboard.Press(Key.LeftAlt);

            client.Step();
        }

        Assert.InRange(Vector2.Angle(Hero.Visual.Tower.Forward.ToVector2(), point - Hero.Position2d), 0f, 2f);
        Assert.False(Hero.IsAiming);

        Mouse.Press(MouseButton.Left);
        client.Step(6);
        Assert.Equal(Hero.Shooting.MaxAmmoCount - 1, Hero.Shooting.LoadedAmmoCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_ability_that_cannot_be_used_at_its_release_hands_the_aim_back_to_the_gun(bool isRefusedByTheLesson)
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.JeepMachineGun));
        var point = Hero.Position2d + Vector2.Up * 6f;
        if (isRefusedByTheLesson)
            AbilityManager.ValidateInput = info => info.IsValid = false;
        else
            client.Fire(point, useAbility: true); // the next is too soon after it

        client.Fire(point, useAbility: true);
        AbilityManager.ValidateInput = null;

        Assert.False(Hero.IsUsingAbility);
    }

    [Theory]
    [InlineData(VehicleConfig.Identifier.TankHeavy01)]
    [InlineData(VehicleConfig.Identifier.TankFire)]
    public void The_aim_of_a_dash_or_a_fire_wall_ends_at_a_low_obstacle_that_shots_pass_over(VehicleConfig.Identifier vehicle)
    {
        using var client = TestRange.Open(new FiringRange(vehicle), _ =>
        {
            var map = Grimtread.Model.Application.Get<MapConfigStorage>().GetConfig(MapConfig.Identifier.TeamDeathMatch01)!;
            map.StaticObstacles!.Add(new ObstacleConfig
            {
                ObstacleId = 999, ShapeType = ShapeType.Rectangle, CenterPosition = new(-3f, -33f), RectSize = new(1f, 6f),
                RectUpDirection = Vector2.Up, IgnoreShooting = true,
            });
        });
        var target = FiringRange.Target!.Position2d;

        FiringRange.AimAt(target, useAbility: true);
        client.Step(3);
        var line = (VehicleDirectionAim)Hero.AimContainer.AbilityAim!;
        var end = Hero.VehicleConfig.ShootOffset + line.Lines[0].Material!.GetFloat("_Fill") * Hero.AbilityConfig01!.MaxRange;
        Assert.Equal(4.5f, end, 0.1f);

        Hero.Aiming.AutoAim();
        Assert.False(IsAimedAtTarget());

        Hero.IsUsingAbility = false;
        Hero.Aiming.AutoAim();
        Assert.True(IsAimedAtTarget());

        bool IsAimedAtTarget() => Vector2.Angle(Hero.Aiming.Aim, target - Hero.Position2d) < 5f;
    }

    [Fact]
    public void An_overheld_charge_fires_once_and_waits_for_the_finger_to_lift()
    {
        using var client = TestRange.Open(
            new FiringRange(VehicleConfig.Identifier.TankFire) { Distance = 16f },
            gun => (gun.AmmoCharging, gun.ShotMode, gun.Aim, gun.AmmoTimeToMaxRange, gun.AmmoTimeToShot, gun.MaxAmmo) =
                (true, ShotConfig.Mode.Single, AimType.Dynamic, 0.5f, 0.2f, 1));
        using var log = new LogCapture();
        List<HeroCantShotEvent> refusals = [];
        var observer = new EventObserver<HeroCantShotEvent>(refusals.Add);
        List<float> ranges = [];
        Hero.OnRegularShoot += shot => ranges.Add(shot.Ammo.GetAmmoChargingRange());

        for (var frame = 0; frame < 180; frame++)
        {
            BattleLifecycle.Instance.InputController.OnJoysticInputEvent(Joystick.Side.Right, new InputState { Direction = Vector2.Right });
            client.Step();
        }

        observer.Unsubscribe();
        Assert.Equal([Hero.VehicleConfig.AmmoMaxRangeCharged], ranges);
        Assert.Empty(refusals);
        Assert.False(FiringRange.Target!.IsFullHealth);
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void A_charge_stops_humming_when_the_aim_moves_to_the_ability_and_starts_anew_when_it_comes_back()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.Electric));
        var hum = ((TeslaVehicleAudio)Hero.Audio).ChargeSource;

        Hold(useAbility: false, seconds: 0.4f);
        Assert.True(hum.IsPlaying);

        Hold(useAbility: true, seconds: 3f);
        Assert.False(hum.IsPlaying);

        Hold(useAbility: false, seconds: 0.1f);
        Assert.InRange(Hero.Shooting.Charging!.ChargingTime, 0.05f, 0.15f);
        Assert.Equal(Hero.Shooting.MaxAmmoCount, Hero.Shooting.LoadedAmmoCount);

        void Hold(bool useAbility, float seconds)
        {
            FiringRange.AimAt(FiringRange.Target!.Position2d, useAbility);
            client.StepSeconds(seconds);
        }
    }

    [Fact]
    public void Aim_assist_pulls_a_lobbed_shot_onto_an_enemy_nearer_to_the_aim_point_than_the_minimum_range()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.Arty01));
        GameConfigStorage.ConfigModel.AimAssist.MaxSnapDistance = 3f;
        var target = FiringRange.Target!.Position2d;

        FiringRange.AimAt(target + Vector2.Up * 0.5f, useAbility: false);
        client.Step();

        Assert.InRange(Vector2.Distance(Hero.Position2d + Hero.Aiming.Aim, target), 0f, 0.1f);
    }

    [Theory]
    [InlineData(5f, 6f, 0f)]
    [InlineData(15f, 4f, 0.3f)]
    [InlineData(44f, 10f, 0f)]
    public void The_outline_of_a_narrow_cone_is_not_folded_beyond_its_range(float angle, float range, float cutRatio)
    {
        var cone = new ConeMesh();
        cone.Build(angle, range, offset: 1f, cutRatio);

        Assert.All(cone.Mesh.Vertices.ToArray(), vertex => Assert.InRange(vertex.Position.Length, 0f, range + 0.001f));
    }
}
