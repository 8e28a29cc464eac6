using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Tests.Battle;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Client.Vehicles.Movement;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using Vek.Testing;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tests.Vehicles;

public sealed class DrivingTests
{
    private static VehicleBehaviour Hero => FiringRange.Hero;

    [Theory]
    [InlineData(VehicleConfig.Identifier.TankHeavy01)]
    [InlineData(VehicleConfig.Identifier.JeepMachineGun)]
    public void A_vehicle_turns_a_right_angle_and_reaches_full_speed_within_a_second_and_stops_when_released(
        VehicleConfig.Identifier vehicle)
    {
        using var client = TestRange.Open(new FiringRange(vehicle) { Distance = 22f });

        FiringRange.Drive(Vector2.Right);
        client.StepSeconds(0.8f);
        Assert.InRange(Vector2.Angle(Hero.Direction2d, Vector2.Right), 0f, 3f);
        Assert.InRange(Hero.Movement.InstantVelocity.x / Hero.VehicleConfig.ForwardMaxSpeed, 0.98f, 1.01f);

        var released = Hero.Position2d;
        FiringRange.Drive(null);
        client.StepSeconds(0.8f);
        Assert.False(Hero.IsMoving);
        Assert.InRange(Hero.Position2d.x - released.x, 1f, 3f); // it brakes and doesn't stop dead
        Assert.InRange(Vector2.Distance(Hero.Character.ServerPosition, Hero.Position2d), 0f, 0.1f);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(20)]
    [InlineData(55)]
    public void The_top_speed_does_not_depend_on_the_frame_rate(int framesPerSecond)
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Distance = 22f });
        client.Host.FrameDelta = 1f / framesPerSecond;
        client.Step(6 * framesPerSecond);

        FiringRange.Drive(Vector2.Right);
        client.Step(framesPerSecond * 4 / 5);

        Assert.InRange(Hero.Movement.InstantVelocity.x / Hero.VehicleConfig.ForwardMaxSpeed, 0.98f, 1.01f);
    }

    [Theory]
    [InlineData(45f, "ObstacleCollider")]
    [InlineData(0f, "ObstacleCollider")]
    [InlineData(15f, "Character")] // chests and radars
    public void A_vehicle_slides_along_a_wall_instead_of_sticking(float degreesOffHeadOn, string layer)
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Distance = 25f });
        var start = Hero.Position2d;
        AddBox(layer, start + Vector2.Up * 2.6f, new Vector3(40f, 15f, 1f));

        FiringRange.Drive(Vector2.Up.Rotated(-degreesOffHeadOn));
        client.StepSeconds(2f);

        Assert.InRange(MathF.Abs(Hero.Position2d.x - start.x), 8f, 15f);
        Assert.InRange(Hero.Position2d.y - start.y, -0.5f, 1f);
    }

    [Fact]
    public void A_remote_vehicle_cruises_and_brakes_smoothly_with_100_ms_of_delay_and_5_percent_loss()
    {
        const float speed = 7f;
        const float driveSeconds = 2.2f;
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Distance = 5f });
        var remote = CharacterObjectManager.Instance.Characters.OfType<VehicleBehaviour>().MaxBy(vehicle => vehicle.Position2d.x)!;
        BotManager.Instance.Clear();
        client.Host.IsSmooth = true;
        var (start, loss) = (remote.Position2d, new System.Random(3));
        remote.Direction2d = Vector2.Right;
        var synchronizer = CharacterManager.Instance.SyncManager.GetSynchronizer(remote.VehicleId)!;
        List<float> speeds = [];

        for (var frame = 0; frame < 60 * (driveSeconds + 1.5f); frame++)
        {
            var (sentAt, before) = (frame / 60f - 0.1f, remote.Position2d);
            if (sentAt >= 0f && frame % 2 == 0 && loss.NextDouble() >= 0.05)
            {
                var info = new CharacterInfoParam();
                info.CharacterId.Value = remote.VehicleId;
                info.Position.Value = PositionAt(sentAt);
                info.Direction.Value = Vector2.Right;
                info.MoveInput.Value = sentAt < driveSeconds ? Vector2.Right : Vector2.Zero;
                synchronizer.UpdateInfo(info, TimeInfo.GlobalTimestamp - 100);
            }

            client.Step();
            speeds.Add((remote.Position2d.x - before.x) * 60f);
        }

        Assert.All(speeds[60..132], value => Assert.InRange(value, speed * 0.8f, speed * 1.25f));
        var braking = speeds[132..].Chunk(3).Select(frames => frames.Average()).ToList();
        Assert.All(braking.Zip(braking.Skip(1)), pair => Assert.InRange(pair.Second - pair.First, -speed * 0.4f, speed / 10f));
        Assert.InRange(Vector2.Distance(remote.Position2d, PositionAt(float.MaxValue)), 0f, 0.5f);
        Assert.InRange(Vector2.Angle(remote.Direction2d, Vector2.Right), 0f, 10f);

        // Full speed, then half a second of even braking.
        Vector2 PositionAt(float time)
        {
            var seconds = Math.Clamp(time - driveSeconds, 0f, 0.5f);
            return start + Vector2.Right * (speed * (MathF.Min(time, driveSeconds) + seconds - seconds * seconds));
        }
    }

    [Fact]
    public void The_move_input_of_the_bots_that_this_client_drives_is_reported_unless_they_are_stunned()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Distance = 5f });
        Dictionary<int, Vector2> reported = [];
        CharacterManager.Instance.AddCharacterMovement += (characterId, movement) => reported[characterId] = movement.MoveInput.Value;
        var bot = FiringRange.Target!;
        var input = bot.Movement.BotMoveInputResolver!.InputController.MoveState;

        (input.Direction, input.AbsoluteAmplitude) = (Vector2.Up, 0.5f);
        client.StepSeconds(0.1f);
        Assert.Equal(Vector2.Up, reported[bot.VehicleId]);

        bot.Character.SetDashStun(0.3f);
        client.StepSeconds(0.1f);
        Assert.Equal(Vector2.Zero, reported[bot.VehicleId]);

        client.StepSeconds(0.4f);
        Assert.Equal(Vector2.Up, reported[bot.VehicleId]);

        input.AbsoluteAmplitude = 0f;
        client.StepSeconds(0.1f);
        Assert.Equal(Vector2.Zero, reported[bot.VehicleId]);
    }

    [Fact]
    public void A_remote_vehicle_that_is_caught_behind_a_wall_soon_appears_where_it_really_is()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Distance = 5f });
        var remote = CharacterObjectManager.Instance.Characters.OfType<VehicleBehaviour>().MaxBy(vehicle => vehicle.Position2d.x)!;
        BotManager.Instance.Clear();
        AddBox("ObstacleCollider", remote.Position2d + Vector2.Up * 3f, new Vector3(40f, 15f, 1f));
        var info = new CharacterInfoParam();
        info.CharacterId.Value = remote.VehicleId;
        info.Position.Value = remote.Position2d + Vector2.Up * 6f;

        for (var i = 0; i < 15; i++)
        {
            CharacterManager.Instance.SyncManager.GetSynchronizer(remote.VehicleId)!.UpdateInfo(info, TimeInfo.GlobalTimestamp);
            client.StepSeconds(0.1f);
        }

        Assert.InRange(Vector2.Distance(remote.Position2d, info.Position.Value), 0f, 1f);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)] // its driver doesn't know yet
    public void A_remote_vehicle_that_rests_far_from_where_it_is_shown_gets_there_quickly_and_without_a_jump(bool isStunned)
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Distance = 5f });
        var remote = CharacterObjectManager.Instance.Characters.OfType<VehicleBehaviour>().MaxBy(vehicle => vehicle.Position2d.x)!;
        BotManager.Instance.Clear();
        var info = new CharacterInfoParam();
        info.CharacterId.Value = remote.VehicleId;
        info.Position.Value = remote.Position2d + Vector2.Up * 7f; // as after a dash
        if (isStunned)
        {
            info.MoveInput.Value = Vector2.Up;
            remote.Character.SetDashStun(2f);
        }

        CharacterManager.Instance.SyncManager.GetSynchronizer(remote.VehicleId)!.UpdateInfo(info, TimeInfo.GlobalTimestamp);

        for (var frame = 0; frame < 60; frame++)
        {
            var before = remote.Position2d;
            client.Step();
            Assert.InRange(Vector2.Distance(before, remote.Position2d), 0f, 0.5f);
        }

        Assert.InRange(Vector2.Distance(remote.Position2d, remote.Character.Position), 0f, 0.3f);
    }

    [Theory]
    [InlineData(false)] // the player's vehicle is in its way, but on its driver's screen it isn't
    [InlineData(true)] // this client still pushes it aside when it learns of the dash
    public void A_remote_vehicle_drives_and_dashes_on_after_a_collision_that_its_driver_did_not_see(bool isDashing)
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Distance = 5f });
        var remote = CharacterObjectManager.Instance.Characters.OfType<VehicleBehaviour>().MaxBy(vehicle => vehicle.Position2d.x)!;
        BotManager.Instance.Clear();
        var (velocity, frames) = isDashing ? (Vector2.Up * 22f, 30) : (Vector2.Left * 7f, 150);
        var info = new CharacterInfoParam();
        info.CharacterId.Value = remote.VehicleId;
        info.Position.Value = remote.Position2d;
        info.MoveInput.Value = velocity.Normalized;
        if (isDashing)
        {
            remote.Control.Kick(Vector2.Down * 4f, 0.4f);
            client.Step(3);
            remote.Character.ActivateAbilityDash(0, 0f);
        }

        for (var frame = 0; frame < frames; frame++)
        {
            info.Position.Value += velocity / 60f;
            CharacterManager.Instance.SyncManager.GetSynchronizer(remote.VehicleId)!.UpdateInfo(info, TimeInfo.GlobalTimestamp);
            var before = remote.Position2d;
            client.Step();
            Assert.InRange(Vector2.Distance(before, remote.Position2d), 0f, 0.5f);
            Assert.InRange(Vector2.Distance(info.Position.Value, remote.Position2d), 0f, isDashing ? 4f : 6f);
        }
    }

    [Fact]
    public void A_remote_vehicle_that_rams_the_player_is_not_shown_inside_the_players()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Distance = 5f });
        var remote = CharacterObjectManager.Instance.Characters.OfType<VehicleBehaviour>().MaxBy(vehicle => vehicle.Position2d.x)!;
        BotManager.Instance.Clear();
        var info = new CharacterInfoParam();
        info.CharacterId.Value = remote.VehicleId;
        info.MoveInput.Value = Vector2.Left;
        var start = remote.Position2d.x;

        for (var frame = 0; frame < 240; frame++)
        {
            info.Position.Value = new Vector2(MathF.Max(start - 7f * frame / 60f, Hero.Position2d.x - 0.2f), Hero.Position2d.y);
            CharacterManager.Instance.SyncManager.GetSynchronizer(remote.VehicleId)!.UpdateInfo(info, TimeInfo.GlobalTimestamp);
            client.Step();
            Assert.True(Vector2.Distance(Hero.Position2d, remote.Position2d) > 2.5f);
        }
    }

    [Fact]
    public void A_view_that_died_in_mud_during_a_leap_comes_back_solid_and_at_full_speed()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.JeepJumper) { Distance = 20f });
        using var log = new LogCapture();
        var view = Hero;
        var mud = AddBox("MoveZone", view.Position2d, new Vector3(30f, 40f, 8f), isTrigger: true);
        client.Fire(view.Position2d + Vector2.Right * 13f, useAbility: true);
        client.RunUntil(() => view is { IsLeaping: true, IsInMoveZone: true });

        TestBattle.Cheat(CheatType.BattleDie);
        client.RunUntil(() => !view.IsAlive);
        Assert.True(view.IsLeaping);
        mud.Destroy();
        client.RunUntil(() => view.IsAlive);
        client.Step(3);

        Assert.All(view.CollisionColliders, collider => Assert.True(collider.IsOn));
        Assert.Equal((0f, 1f), (view.Transform.Position.y, view.Movement.SlowDownBehaviour.Multiplier));
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void An_enemy_bot_dashes_through_its_team_mate_and_rams_the_player()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01)
        {
            Distance = 5f, Enemy = VehicleConfig.Identifier.TankHeavy01,
        });
        var mate = FiringRange.Target!;
        var attacker = CharacterObjectManager.Instance.Characters.OfType<VehicleBehaviour>().MaxBy(vehicle => vehicle.Position2d.x)!;
        var (heroStart, mateStart) = (Hero.Position2d, mate.Position2d);

        AbilityManager.Activate(Vector2.Left, attacker, useValidation: false);
        client.StepSeconds(1.5f);

        Assert.True(mate.IsFullHealth);
        Assert.Equal(0f, Vector2.Distance(mate.Position2d, mateStart), 0.01f);
        Assert.False(Hero.IsFullHealth);
        Assert.True(Vector2.Distance(Hero.Position2d, heroStart) > 0.5f);
    }

    [Fact]
    public void A_dash_ends_when_another_dash_has_stunned_the_vehicle()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Distance = 22f });
        var start = Hero.Position2d;
        AbilityManager.Activate(Vector2.Right, Hero, useValidation: false);
        client.StepSeconds(0.1f);
        Hero.Character.SetDashStun(1f);
        client.StepSeconds(0.9f);
        Assert.InRange(Vector2.Distance(Hero.Position2d, start), 2f, 6f); // of 14
    }

    [Fact]
    public void A_ram_still_hurts_when_the_configured_modifiers_exceed_what_the_request_can_carry()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01) { Distance = 5f });
        var collisions = GameConfigStorage.ConfigModel.Collisions;
        collisions.FrontDamageModifier = collisions.SideDamageModifier = 5;
        var target = FiringRange.Target!;

        AbilityManager.Activate(Vector2.Right, Hero, useValidation: false);

        client.RunUntil(() => !target.IsFullHealth, maxSeconds: 2);
    }

    [Fact]
    public void A_hummock_under_the_front_raises_the_nose()
    {
        using var client = TestRange.Open(new FiringRange(VehicleConfig.Identifier.TankHeavy01));
        var bump = AddBox("Hummock", Hero.Position2d + Vector2.Up * 1.5f, Vector3.One, isTrigger: true);
        bump.Transform.LocalScale = new Vector3(1f, 0.6f, 1f);
        bump.Add<Hummock>();

        client.StepSeconds(1f);

        var mesh = Hero.Movement.VisualTransform;
        Assert.Equal(0.15f, mesh.LocalPosition.y, 0.01f);
        Assert.Equal(0.1f, mesh.Forward.y, 0.01f);
    }

    private static SceneObject AddBox(string layer, Vector2 position, Vector3 size, bool isTrigger = false)
    {
        var box = new SceneObject(layer) { Layer = PhysicsLayers.Of(layer) };
        box.Transform.Position = position.ToVector3();
        box.Add(new BoxCollider { Size = size, IsTrigger = isTrigger });
        return box;
    }
}
