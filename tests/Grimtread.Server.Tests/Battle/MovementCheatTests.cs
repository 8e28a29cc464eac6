/*
 * Checks how far the server follows the positions that a client reports for its vehicle or
 * deployed weapon. Most tests enter a two-player battle through Enter, send reports with Report
 * and let server time run with Pass, then measure where the server has put the character. Some
 * prove that excess distance is refused, others that honest clients with gaps, slow frames, dashes
 * or faster gear aren't held back. A report only counts once time has been passed after it, so the
 * order of Report and Pass matters in each loop. Two tests check ramming reports in the same way.
 */
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Lifecycle;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Battle.Room;
using Grimtread.Server.Battle.Spawning;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;
using Vek.Simulation.World;
using Vek.Testing;

namespace Grimtread.Server.Tests.Battle;

/// <summary>A modified client reports positions that its characters can't have reached.</summary>
public sealed class MovementCheatTests : IDisposable
{
    /// <summary>
    /// At the usual 10 units per second a vehicle needs 3 seconds for one lane.
    /// </summary>
    private const float LaneLength = 30;
    /// <summary>
    /// Steady reports for this long separate the gaps used for the approach from the gap that is
    /// under test.
    /// </summary>
    private const int GapInterval = 15_000; // milliseconds

    private readonly TestBattleServer _server = new();
    private readonly LogCapture _log = new();

    public void Dispose()
    {
        _log.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void A_vehicle_gets_no_further_than_it_can_drive()
    {
        const int Seconds = 10;
        const int MaxLead = 1;
        const int Speed = 10;
        var (cheater, vehicle) = Enter();
        // The target begins at the far end of the lane and is swapped with the turning point
        // whenever the vehicle gets within 0.1 of it, so the cheater can claim the far end for as
        // long as the test lasts.
        var (target, turningPoint) = (vehicle.Position + FindLane(vehicle), vehicle.Position);
        var driven = 0f;
        for (var time = 0; time < Seconds * 1000; time += 33)
        {
            var from = vehicle.Position;
            Report(cheater, vehicle, target);
            _server.Pass(33);
            // The path is summed tick by tick, because a vehicle that shuttles along the lane may
            // end up near its start.
            driven += Vector2.Distance(from, vehicle.Position);
            if (Vector2.Distance(target, vehicle.Position) < 0.1f)
                (target, turningPoint) = (turningPoint, target);
        }

        // The lower bound of 100 shows that the vehicle isn't held below its normal speed. The
        // upper one is 1.1 * 100 + 1 = 111, a tenth of tolerance plus a lead of one unit.
        Assert.InRange(driven, Speed * Seconds, 1.1f * Speed * Seconds + MaxLead);
        Assert.Contains(_log.Lines, line => line.Contains("anti cheat"));
    }

    [Fact]
    public void A_vehicle_is_at_once_where_its_client_has_driven_it_during_a_gap_in_the_connection()
    {
        const float Speed = 10;
        var (player, vehicle) = Enter();
        var (start, lane) = (vehicle.Position, FindLane(vehicle));
        var time = 0;
        // The limit is 3 * 30 / 10 * 1000 = 9000 milliseconds, which steps of 20 reach exactly, so
        // the vehicle is at the far end when the gap begins.
        while (time < 3 * LaneLength / Speed * 1000) // there, back and there again
            Drive(20);

        // One report covers the whole way back: after 12 seconds 120 units are driven, and 120 %
        // 60 = 0 is the start again.
        Drive((int)(LaneLength / Speed * 1000));
        _server.Pass(33);
        Assert.InRange(Vector2.Distance(start, vehicle.Position), 0, 0.5f);

        void Drive(int milliseconds)
        {
            _server.Pass(milliseconds);
            time += milliseconds;
            // The remainder runs from 0 to 60 and is folded at 30 to go there and back. After 4
            // seconds it is 40, which gives min(40, 20) = 20 units from the start.
            var driven = Speed * time / 1000 % (2 * LaneLength);
            Report(player, vehicle, start + lane.Normalized * MathF.Min(driven, 2 * LaneLength - driven));
        }
    }

    [Fact]
    public void A_vehicle_gets_round_an_obstacle_that_its_client_has_passed_during_a_gap()
    {
        const float Speed = 10;
        const float Radius = 5;
        var (player, vehicle) = Enter();
        var map = _server.World.RequireSystem<MapSystem>();
        // Takes the first obstacle with free ground at 36 points on a circle around it, so that
        // the vehicle can stand anywhere the test puts it and has room to drive round.
        var obstacle = _server.World.FixtureSystem.GetFixtures(Fixture.Type.Obstacle).Select(fixture => fixture.Shape.Position)
            .First(middle => Enumerable.Range(0, 36).All(i => map.IsFree(middle + Vector2.Up.Rotated(10 * i) * Radius, 1)));
        var angle = 0f;
        // Brings the vehicle to the circle with a single report every 5 seconds. The limit of 40
        // rounds keeps the loop from running forever if it can't get there.
        for (var gap = 0; gap < 40 && Vector2.Distance(vehicle.Position, Position()) > 0.1f; gap++)
            Stay(5000, 5000);
        Stay(GapInterval, 33);

        for (var gap = 0; gap < 2; gap++) // only the first one is made up for at once
        {
            angle += 180;
            // Half the circle takes 3.14 * 5 / 10 = 1.57 seconds. The report interval equals the
            // duration, so the only report comes at the end, from the opposite side of the
            // obstacle, and the straight line to it leads through the middle.
            Stay((int)(MathF.PI * Radius / Speed * 1000), (int)(MathF.PI * Radius / Speed * 1000));
        }

        // The second gap isn't made up for at once, so the vehicle needs a while of steady reports
        // to catch up.
        Stay(5500, 33);
        Assert.InRange(Vector2.Distance(Position(), vehicle.Position), 0, 0.1f);

        Vector2 Position() => obstacle + Vector2.Up.Rotated(angle) * Radius;

        // Time passes before each report, so an interval as long as the duration makes a silent
        // gap with one report at its end. The last Pass lets the server act on that report.
        void Stay(int milliseconds, int reportInterval)
        {
            for (var time = 0; time < milliseconds; time += reportInterval)
            {
                _server.Pass(reportInterval);
                Report(player, vehicle, Position());
            }

            _server.Pass(33);
        }
    }

    [Theory]
    [InlineData(100)]
    [InlineData(20, 150)]
    [InlineData(80, 250)]
    [InlineData(20, 20, 20, 20, 20, 20, 20, 150)]
    public void A_vehicle_is_where_its_client_has_driven_it_in_slow_frames(params int[] frames)
    {
        // A longer frame moves the client by this much only. In a frame of 250 milliseconds it
        // drives for 160, while the server's clock advances by the full 250.
        const int MaxDriven = 160; // milliseconds in one frame
        const float Speed = 10;
        const float Acceleration = 25;
        var (player, vehicle) = Enter();
        var (start, direction) = (vehicle.Position, FindLane(vehicle).Normalized);
        var control = _server.World.CharacterSystem.GetCharacterControl(vehicle.CharacterId)!;
        // From -25 the speed needs one second of driven time to reach zero, and driven doesn't
        // grow below zero. Another 0.4 seconds bring it to the full 10.
        var (speed, driven, maxError) = (-Acceleration, 0f, 0f); // it stands for the first second
        for (var frame = 0; driven < LaneLength; frame++)
        {
            var milliseconds = frames[frame % frames.Length];
            var seconds = Math.Min(milliseconds, MaxDriven) / 1000f;
            speed = MathF.Min(speed + Acceleration * seconds, Speed);
            driven += MathF.Max(0, speed) * seconds;
            _server.Pass(milliseconds);
            var position = start + direction * driven;
            Report(player, vehicle, position);
            // Lets the server take in the report without time passing, so that the comparison
            // below isn't blurred by further movement.
            _server.Pass(0);
            // The point that the server steers towards is compared, not the vehicle's position,
            // since the question is whether the report was accepted as it stands.
            maxError = MathF.Max(maxError, Vector2.Distance(position, control.TargetMovePoint));
        }

        Assert.InRange(maxError, 0, 0.3f);
        Assert.DoesNotContain(_log.Lines, line => line.Contains("anti cheat"));
    }

    [Theory]
    [InlineData(33)]
    [InlineData(1000)] // it reports only its jumps, as if its connection had gaps
    public void A_vehicle_that_stands_still_saves_no_movement_for_jumps_out_of_the_line_of_fire(int reportInterval)
    {
        const int Jumps = 8;
        var (cheater, vehicle) = Enter();
        var (start, side) = (vehicle.Position, FindLane(vehicle).Normalized * 5);
        var dodged = 0;
        for (var jump = 0; jump < Jumps; jump++)
        {
            // With an interval of 1000 the loop runs once, at time 0, and sends nothing. With 33
            // it sends a standing report before every Pass but the first.
            for (var time = 0; time < 1000; time += reportInterval)
            {
                if (time > 0)
                    Report(cheater, vehicle, vehicle.Position);
                _server.Pass(reportInterval);
            }

            var from = vehicle.Position;
            // Jumps aside until the vehicle is a full 5 units from the start, then back. A jump
            // that was cut short is therefore tried again in the same direction.
            Report(cheater, vehicle, Vector2.Distance(from, start) < 5 ? start + side : start);
            _server.Pass(33);
            // Only a move of more than half the vehicle's width counts as a dodge, so small
            // corrections are ignored.
            dodged += Vector2.Distance(from, vehicle.Position) > vehicle.Size.x / 2 ? 1 : 0;
        }

        // One early jump is tolerated, but the other seven must fail, or standing still would
        // build up an allowance.
        Assert.InRange(dodged, 0, 1);
    }

    [Fact]
    public void A_vehicle_that_sways_on_the_spot_saves_no_movement_for_a_jump_either()
    {
        const int Sways = 3; // between two ticks
        var (cheater, vehicle) = Enter();
        var (start, side) = (vehicle.Position, FindLane(vehicle).Normalized);
        for (var time = 0; time < 2000; time += 33)
        {
            for (var sway = 0; sway < Sways; sway++)
            {
                // Three sways of 0.05 out and back add up to 0.3 units of reported path per tick,
                // just under the 0.33 that a speed of 10 allows, yet the vehicle ends each tick
                // where it was.
                Report(cheater, vehicle, start + side * 0.05f);
                Report(cheater, vehicle, start);
            }

            _server.Pass(33);
        }

        // A short silence of five ticks comes before the jump, which must not be granted on top of
        // what the swaying might have saved.
        _server.Pass(165);
        Report(cheater, vehicle, start + side * 5);
        _server.Pass(33);
        Assert.InRange(Vector2.Distance(start, vehicle.Position), 0, vehicle.Size.x / 2);
    }

    [Fact]
    public void A_vehicle_that_presses_against_a_wall_saves_no_movement_for_a_jump_either()
    {
        var (cheater, vehicle) = Enter();
        // Points away from y = 0, up in the upper half of the map and down in the lower one. Six
        // seconds of pressing that way leave time to reach the border.
        var toWall = Vector2.Up * MathF.Sign(vehicle.Position.y);
        for (var time = 0; time < 6000; time += 33)
        {
            Report(cheater, vehicle, vehicle.Position + toWall * 0.3f);
            _server.Pass(33);
        }

        var from = vehicle.Position;
        // The jump runs along the wall towards x = 0, as the sign flips the direction: a vehicle
        // at positive x goes left, one at negative x goes right.
        Report(cheater, vehicle, from + Vector2.Left * (5 * MathF.Sign(from.x)));
        _server.Pass(33);
        Assert.InRange(Vector2.Distance(from, vehicle.Position), 0, vehicle.Size.x / 2);
    }

    [Fact]
    public void A_vehicle_beside_a_rock_keeps_no_jump_ready_while_its_client_pretends_to_be_far_behind_it()
    {
        var (start, toRock) = (new Vector2(-12.4f, 30), Vector2.Up.Rotated(165));
        // The spawn points must be replaced before Enter starts the battle. With a single point
        // for its team, the vehicle appears exactly at the chosen spot beside the rock.
        Model.Application.Get<MapConfigStorage>().GetConfig(MapConfig.Identifier.TeamDeathMatch01)!.SpawnPoints =
            [new() { X = start.x, Y = start.y, TeamIndex = 1 }, new() { X = 0, Y = 0, TeamIndex = 2 }];
        var (cheater, vehicle) = Enter();
        for (var time = 0; time < 2000; time += 33)
        {
            Report(cheater, vehicle, start + toRock * 48.5f);
            _server.Pass(33);
        }

        // After two seconds of claiming a point 48.5 units away, the client claims one only 3
        // units away in the same direction. Three ticks later the vehicle may have moved by one
        // unit at most.
        Report(cheater, vehicle, start + toRock * 3);
        _server.Pass(99);
        Assert.InRange(Vector2.Distance(start, vehicle.Position), 0, 1);
    }

    [Fact]
    public void A_dash_may_begin_before_its_request_arrives_but_not_again_without_one()
    {
        var (player, vehicle) = Enter(VehicleConfig.Identifier.TankHeavy01);
        // A dash needs a charged ability, and no activation request is sent in this test, so the
        // leap itself has to be recognised as the dash.
        _server.World.RequireSystem<AbilitySystem>().ChargeAbility(vehicle);
        var (start, dash) = (vehicle.Position, FindLane(vehicle).Normalized * 5);
        JumpTo(start + dash.Normalized); // an ordinary delay
        // The vehicle should already be one unit along the lane, which leaves 4 of the dash's 5
        // units. That is the lower bound, and the full length is the upper one.
        Assert.InRange(JumpTo(start + dash), dash.Length - 1, dash.Length);
        // The way back is as long as the dash but no request has arrived in between, so it is
        // limited like ordinary driving.
        Assert.InRange(JumpTo(start), 0, 1);

        float JumpTo(Vector2 target)
        {
            var from = vehicle.Position;
            for (var time = 0; time < 2500; time += 33) // until no earlier gap or leap counts
            {
                Report(player, vehicle, from);
                _server.Pass(33);
            }

            Report(player, vehicle, target);
            _server.Pass(33);
            return Vector2.Distance(from, vehicle.Position);
        }
    }

    [Fact]
    public void Speed_from_gear_is_not_taken_back()
    {
        // Both gear effects multiply: 10 * 1.3 * 1.2 = 15.6 units per second.
        const float Speed = 10 * 1.3f * 1.2f;
        var (player, vehicle) = Enter();
        var (start, direction) = (vehicle.Position, FindLane(vehicle).Normalized);
        vehicle.SetGearEffectIncreasedSpeedLowHealth(4, 1.3f);
        vehicle.SetGearEffectIncreasedSpeedAfterAbility(4, 1.2f);
        // Negative times hold the position at the start for 0.99 seconds. The last step falls
        // exactly on 1650, where the client claims 15.6 * 1.65 = 25.74 units, still within the
        // lane.
        for (var time = -990; time <= 1650; time += 33)
        {
            Report(player, vehicle, start + direction * (Speed * Math.Max(0, time) / 1000));
            _server.Pass(33);
        }

        Assert.Equal(Speed * 1.65f, Vector2.Distance(start, vehicle.Position), 0.1f);
    }

    [Theory]
    [InlineData(0)] // stunned
    [InlineData(0.5f)]
    public void A_vehicle_that_is_slowed_down_drives_no_faster_once_its_client_knows(float factor)
    {
        const float Speed = 10;
        var (cheater, vehicle) = Enter();
        // A zero heading makes the vehicle stand for 3 seconds, so nothing left over from entering
        // the battle affects the distances below.
        Drive(3000, Vector2.Zero);
        var direction = FindLane(vehicle).Normalized;
        if (factor > 0)
            vehicle.SetNapalmSlowDown(4, 1 - factor);
        else
            vehicle.SetShotgunStun(4);

        // Right after the slow-down the client may not know of it yet, so the vehicle still gets
        // about 5 units in half a second, as at full speed.
        Assert.InRange(Drive(500, direction), Speed * 0.4f, Speed * 0.6f);
        // The transition isn't measured, because the vehicle may still be moving at either speed.
        Drive(500, direction);
        // At half speed the range is 11.5 to 14.75 units. For a stunned vehicle the factor makes
        // it 0 to 1.
        Assert.InRange(Drive(2500, direction), Speed * 2.3f * factor, 1.1f * Speed * 2.5f * factor + 1);

        float Drive(int milliseconds, Vector2 heading)
        {
            var start = vehicle.Position;
            for (var time = 0; time < milliseconds; time += 33)
            {
                // Each report starts from the server's position and asks for one tick at full
                // speed, 0.33 units, so the claims can't run ahead of a vehicle that is slowed.
                Report(cheater, vehicle, vehicle.Position + heading * (Speed * 0.033f));
                _server.Pass(33);
            }

            return Vector2.Distance(start, vehicle.Position);
        }
    }

    [Fact]
    public void No_vehicle_drives_before_the_battle_begins()
    {
        _server.Issue(BattleSetups.Create(GameMode.TeamDeathmatch, VehicleConfig.Identifier.JeepMachineGun, (1, 1), (2, 2)));
        var cheater = _server.Join(1);
        _server.Join(2);
        // The vehicles exist before the battle starts, so the test stops as soon as the first one
        // appears and spends the next 2.5 seconds claiming a point 50 units away.
        _server.RunUntil(() => _server.FindVehicle(1) != null);
        var vehicle = _server.Vehicle(1);
        var start = vehicle.Position;
        for (var time = 0; time < 2500; time += 100)
        {
            Report(cheater, vehicle, start + Vector2.Up * 50);
            _server.Pass(100);
        }

        Assert.InRange(Vector2.Distance(start, vehicle.Position), 0, 3);
    }

    [Theory]
    [InlineData("rock")]
    [InlineData("wall")]
    [InlineData("outside")]
    public void A_vehicle_can_hide_neither_inside_an_obstacle_nor_behind_the_border(string hideout)
    {
        var (cheater, vehicle) = Enter();
        var start = vehicle.Position;
        var border = _server.World.RequireSystem<BattleInfoSystem>().MapConfig!.WorldBoundary;
        _server.Pass(5000); // silence, as in a gap in the connection

        // The hideouts are the middle of the nearest obstacle, a point one unit inside the left
        // border, where the vehicle would overlap the wall, and a point 3 units beyond it.
        Report(cheater, vehicle, hideout switch
        {
            "rock" => _server.World.FixtureSystem.GetFixtures(Fixture.Type.Obstacle).Select(obstacle => obstacle.Shape.Position)
                .MinBy(position => Vector2.Distance(start, position)),
            "wall" => new Vector2(border.minX + 1, start.y),
            _ => new Vector2(border.minX - 3, start.y),
        });
        _server.Pass(33);
        // The position must be exactly the same: the vehicle isn't even moved part of the way
        // towards the hideout.
        Assert.Equal(start, vehicle.Position);
    }

    [Fact]
    public void Hitting_the_same_side_again_and_again_does_no_more_damage_than_front_hits_at_the_cooldown()
    {
        var (cheater, vehicle) = Enter();
        // One vehicle width plus 0.2 leaves a small gap between the two when the cheater is
        // closest.
        var near = vehicle.Size.x + 0.2f;
        var victim = _server.Vehicle(2);
        victim.Direction = Vector2.Up;
        _server.Move(cheater, victim.Position + Vector2.Left * near);
        var damage = 0;
        for (var tick = 0; tick < 600; tick++) // 20 seconds
        {
            // Backs off by up to 1.2 units and returns every 8 ticks: tick 0 gives 1.2, tick 4
            // gives 0 and tick 7 gives 0.9. Each approach could pass for a new collision, and a
            // ram is reported in every tick.
            var step = MathF.Abs(tick % 8 - 4) * 0.3f;
            Report(cheater, vehicle, victim.Position + Vector2.Left * (near + step));
            ReportRam(cheater, vehicle, victim);
            _server.Pass(33);
            // Adds this tick's loss and then restores both vehicles, so neither is destroyed and
            // the sum covers the whole run.
            damage += victim.MaxHealth - victim.Health;
            (victim.Health, vehicle.Health) = (victim.MaxHealth, vehicle.MaxHealth);
        }

        // The 600 ticks last 19.8 seconds, room for 33 cooldowns and so for 34 hits including the
        // first. Side hits would count double and exceed the range.
        Assert.InRange(damage / vehicle.VehicleConfig!.RamDamage, 34, 37); // a cooldown of 0.6 seconds
    }

    [Fact]
    public void An_enemy_that_drives_past_is_rammed_only_once()
    {
        var players = _server.Start(BattleSetups.Create(GameMode.TeamDeathmatch, VehicleConfig.Identifier.JeepMachineGun, (1, 1), (2, 2)));
        var (cheater, victim) = (_server.Vehicle(1), _server.Vehicle(2));
        (cheater.Direction, victim.Direction) = (Vector2.Right, Vector2.Up);
        // The cheater faces the lane with its length and the victim passes with its width, so half
        // of each plus 0.3 lets them pass closely without touching.
        var lane = cheater.Position + Vector2.Right * ((cheater.Size.y + victim.Size.x) / 2 + 0.3f);
        _server.Move(players[1], lane + Vector2.Down * 10);
        // The victim's own client drives it past at 0.3 units per tick, about 9 per second, so its
        // movement is accepted while the other client reports a ram in every tick.
        for (var y = -10f; y < 10; y += 0.3f)
        {
            Report(players[1], victim, lane + Vector2.Up * y);
            ReportRam(players[0], cheater, victim);
            _server.Pass(33);
        }

        Assert.Equal(2 * cheater.VehicleConfig!.RamDamage, victim.MaxHealth - victim.Health); // in its side
    }

    [Theory]
    [InlineData(VehicleConfig.Identifier.TankLight02, 0.1f)] // turret
    [InlineData(VehicleConfig.Identifier.TankLight03, 10)] // tracked mine
    public void A_deployed_weapon_gets_no_further_than_it_can_drive(VehicleConfig.Identifier type, float maxDistance)
    {
        var cheater = _server.Start(BattleSetups.Create(GameMode.TeamDeathmatch, type, (1, 1), (2, 2)))[0];
        _server.World.RequireSystem<AbilitySystem>().ChargeAbility(_server.Vehicle(1));
        cheater.Request<ActivateAbilityRequest>(request =>
        {
            request.VehicleId.Value = _server.Vehicle(1).CharacterId;
            request.AbilityId.Value = AbilityConfig.Identifier.Mines;
            request.Aim.Value = Vector2.Up * 3;
        });
        _server.Pass(1000);
        // Both vehicle types use the same ability id, so the type decides which weapon appears.
        // Exactly one must exist after a second.
        var weapon = Assert.Single(_server.World.CharacterSystem.Characters, character => character is Turret or TrackedMine);
        var start = weapon.Position;
        Report(cheater, weapon, start + Vector2.Up * 50);
        // Two ticks are enough for a claim of 50 units to show. A turret must stay put, whereas a
        // mine may drive a little.
        _server.Pass(66);
        Assert.InRange(Vector2.Distance(start, weapon.Position), 0, maxDistance);
    }

    private (TestPlayer, Vehicle) Enter(VehicleConfig.Identifier type = VehicleConfig.Identifier.JeepMachineGun)
    {
        var players = _server.Start(BattleSetups.Create(GameMode.TeamDeathmatch, type, (1, 1), (2, 2)));
        return (players[0], _server.Vehicle(1));
    }

    /// <summary>Returns the way to a point that the vehicle can reach in a straight line.</summary>
    private Vector2 FindLane(Vehicle vehicle) => Enumerable.Range(0, 36).Select(i => Vector2.Up.Rotated(10 * i) * LaneLength).First(lane =>
        _server.World.FixtureSystem.StopAtObstacle(vehicle.Position, vehicle.Position + lane, 1) == vehicle.Position + lane);

    /// <summary>
    /// The client lies about nothing but the position: the timestamp is the current one. Nothing is
    /// checked here, so a test can claim any point for any character.
    /// </summary>
    private static void Report(TestPlayer player, Character character, Vector2 position) =>
        player.Request<CharacterMovementRequest>(request =>
        {
            request.Movement.CharacterId.Value = character.CharacterId;
            request.Movement.Position.Value = position;
            request.Movement.Timestamp.Value = TimeInfo.GlobalTimestamp;
        });

    /// <summary>
    /// Claims a collision with full damage for both sides and always the same direction, wherever
    /// the vehicles really are.
    /// </summary>
    private static void ReportRam(TestPlayer player, Vehicle rammer, Vehicle victim) => player.Request<VehicleCollisionRequest>(ram =>
    {
        (ram.FirstCharacterId.Value, ram.FirstVehicleDamageModifier.Value) = (rammer.CharacterId, 1);
        (ram.SecondCharacterId.Value, ram.SecondVehicleDamageModifier.Value) = (victim.CharacterId, 1);
        ram.CollisionDirection.Value = Vector2.Right;
    });
}
