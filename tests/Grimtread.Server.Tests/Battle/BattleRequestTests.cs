/*
 * Checks how a running battle server judges what clients report: rams, dashes, kicks, emojis,
 * self-destruction, obstacle pushes and the age of a movement report. The constructor starts one
 * battle with three players, and the tests share its vehicles and the Damage property. A test
 * places a vehicle, lets a chosen player send a request through a helper such as Dash, Kick or
 * Collide, and then reads vehicle state or the events other players received. Time advances only
 * through the test server, so the order of moves, requests and passes decides each outcome.
 */
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Messages;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Vek.Core.Configuration;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Messages;

namespace Grimtread.Server.Tests.Battle;

/// <summary>
/// A new instance is made for each test case, so every case gets its own battle from the
/// constructor and ends it in Dispose.
/// </summary>
public sealed class BattleRequestTests : IDisposable
{
    private readonly TestBattleServer _server = new();
    private readonly TestPlayer _attacker;
    private readonly TestPlayer _defender;
    private readonly TestPlayer _bystander;
    private readonly Vehicle _tank;
    private readonly Vehicle _target;

    public BattleRequestTests()
    {
        // The seats are user id and team: attacker 1 and bystander 3 share team 1, and defender 2
        // is their enemy. Players come back in seat order, while vehicles are looked up by user
        // id.
        var players = _server.Start(GameMode.ControlSectorsTutorial, (1, 1), (2, 2), (3, 1));
        (_attacker, _defender, _bystander) = (players[0], players[1], players[2]);
        (_tank, _target) = (_server.Vehicle(1), _server.Vehicle(2));
    }

    /// <summary>
    /// Lost health of both vehicles as one pair, so an assertion on it also proves that the other
    /// side was not hurt.
    /// </summary>
    private (int Tank, int Target) Damage => (_tank.MaxHealth - _tank.Health, _target.MaxHealth - _target.Health);

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_ram_is_the_beginning_of_a_contact_at_speed()
    {
        var ram = _tank.VehicleConfig!.RamDamage;
        // The attacker's tank drives right into a target that faces up, so it takes the full ram
        // damage while the target takes the side-modified amount.
        var sideRam = ram * GameConfigStorage.ConfigModel.Collisions.SideDamageModifier;
        _target.Direction = Vector2.Up;
        _tank.Direction = Vector2.Right;
        _server.Move(_attacker, _target.Position + Vector2.Left * 12);
        Drive(from: -12, to: -9.5f);
        AssertRams(0); // not there yet

        Drive(from: -9.5f, to: -3.3f);
        // A client asks for collisions to be switched off just before the contact is reported; the
        // ram below must count all the same.
        _bystander.Request<EnableVehicleCollisionsRequest>(request => request.EnableCollisions.Value = false);
        Collide(_bystander);
        AssertRams(1);

        _server.Pass(2000);
        AssertRams(1); // still touching

        // Backing off to 4.5 ends the contact, so what the slow return tests is speed alone. At
        // 0.8 a step is about 0.026 units, against 0.198 at the default speed of 6.
        Drive(from: -3.3f, to: -4.5f);
        _server.Pass(1000);
        Drive(from: -4.5f, to: -3.3f, speed: 0.8f);
        AssertRams(1); // too slow

        Drive(from: -3.3f, to: -4.5f);
        Drive(from: -4.5f, to: -3.3f);
        AssertRams(2);

        void Drive(float from, float to, float speed = 6)
        {
            const float Tick = 0.033f;
            // Stops while the goal is still more than a step away, and the last move then lands
            // exactly on it. From -12 to -9.5 at speed 6 that is twelve steps of 0.198 and a final
            // one of about 0.12, so the vehicle never overshoots.
            for (var x = from; MathF.Abs(x - to) > speed * Tick; x += MathF.Sign(to - from) * speed * Tick)
                MoveBeside(x);
            MoveBeside(to);
        }

        // Takes x relative to the target, negative meaning left of it. Each report is followed by
        // 33 ms, which matches Tick; without that match the positions and timestamps would
        // describe another speed than Drive was given.
        void MoveBeside(float x)
        {
            _attacker.Request<CharacterMovementRequest>(request =>
            {
                request.Movement.CharacterId.Value = _tank.CharacterId;
                request.Movement.Position.Value = _target.Position + Vector2.Right * x;
                request.Movement.Timestamp.Value = TimeInfo.GlobalTimestamp;
            });
            _server.Pass(33);
        }

        void AssertRams(int count)
        {
            // Both drivers report the same contact, the attacker twice. The total is compared with
            // count rams since the start of the test, so a repeated report that counted again
            // would show.
            for (var i = 0; i < 3; i++)
                Collide(i == 1 ? _defender : _attacker);
            Assert.Equal((count * ram, count * sideRam), Damage); // the target is hit in its side, whatever the client claims
        }
    }

    [Fact]
    public void A_dash_needs_its_power_and_kicks_each_victim_once()
    {
        var abilities = _server.World.RequireSystem<AbilitySystem>();
        DriveUp();
        // This dash comes before the charge and the next one from a player who does not own the
        // tank. Neither may start, which the single AbilityActivatedEvent further down confirms as
        // well.
        Dash(_attacker);
        abilities.ChargeAbility(_tank);
        Dash(_defender);
        Assert.False(_tank.IsAbilityDashActive());

        var beside = _tank.Position;
        // Six units further left than DriveUp's three puts the tank nine away from the target,
        // where a reported collision must do nothing although the dash is running.
        _server.Move(_attacker, beside + Vector2.Left * 6);
        _server.Pass(1000);
        Dash(_attacker);
        Collide(_attacker);
        Assert.Equal((0, 0), Damage); // too far away

        _server.Move(_attacker, beside);
        Collide(_attacker);
        // The second report within the same dash must add no damage.
        Collide(_attacker);
        Assert.Equal((0, abilities.GetAbilityByCharacterId(_tank.CharacterId)!.CurrentAbilityConfig.Damage), Damage);
        Assert.True(_target.IsDashStunActive());
        Assert.Single(_bystander.All<AbilityActivatedEvent>());

        _server.Pass(3000);
        Assert.False(_tank.IsAbilityDashActive());

        // After a lost packet, a contact and the dash that follows it arrive together.
        abilities.ChargeAbility(_tank);
        // This contact comes before the dash and must neither do damage nor use up the victim's
        // one hit, so the total grows to exactly twice the dash damage.
        Collide(_attacker);
        Dash(_attacker);
        Collide(_attacker);
        Assert.Equal((0, 2 * abilities.GetAbilityByCharacterId(_tank.CharacterId)!.CurrentAbilityConfig.Damage), Damage);
    }

    [Theory]
    [InlineData(2, 6, false, true)]
    [InlineData(2, 6, true, false)]
    [InlineData(2, -6, false, false)] // behind
    [InlineData(3, 3, false, false)] // a team-mate
    public void A_dash_hits_only_enemies_on_its_way(int userId, float distanceAhead, bool isLeaping, bool isHit)
    {
        // The dash is always aimed right. A distance of 6 puts the tank left of the victim and so
        // facing it; -6 puts it on the right, aiming away.
        var victim = _server.Vehicle(userId);
        if (isLeaping)
            victim.SetLeapPosition(victim.Position);

        _server.Move(_attacker, victim.Position + Vector2.Left * distanceAhead);
        _server.Pass(1000);
        _server.World.RequireSystem<AbilitySystem>().ChargeAbility(_tank);
        Dash(_attacker);
        // Kick and collision are separate reports of one hit. Damage and stun are read from the
        // victim, the kick from what the defender's client receives.
        Kick(victim, distance: 4, duration: 0.4f);
        Collide(_attacker, victim);

        Assert.Equal(isHit, victim.Health < victim.MaxHealth);
        Assert.Equal(isHit, victim.IsDashStunActive());
        Assert.Equal(isHit ? 1 : 0, _defender.All<SpecialInfluenceEvent>().Count);
    }

    [Fact]
    public void A_contact_that_a_dash_has_kicked_is_no_ram_once_the_dash_has_ended()
    {
        var abilities = _server.World.RequireSystem<AbilitySystem>();
        _server.Move(_attacker, _target.Position + Vector2.Left * 10);
        abilities.ChargeAbility(_tank);
        Dash(_attacker);
        // Puts the tank beside the target while the dash is running, so the first report counts as
        // a dash hit and the later one concerns the same contact.
        DriveUp();
        Collide(_attacker);
        EndDash();
        _server.Pass(99);
        Collide(_defender); // its client has seen the contact later
        Assert.Equal((0, abilities.GetAbilityByCharacterId(_tank.CharacterId)!.CurrentAbilityConfig.Damage), Damage);
    }

    [Theory]
    [InlineData(500, 1)] // still braking, and the request was lost once
    [InlineData(1000, 0)]
    public void A_dash_kicks_an_enemy_on_its_way_until_the_vehicle_has_stopped(int milliseconds, int kicks)
    {
        _server.Move(_attacker, _target.Position + Vector2.Left * 6);
        _server.World.RequireSystem<AbilitySystem>().ChargeAbility(_tank);
        _server.Pass(1000);
        // The dash starts six units from the target and its end is requested at once. A kick
        // reported 500 ms later still counts, one reported after 1000 ms does not.
        Dash(_attacker);
        EndDash(); // after a lost packet, both arrive together
        _server.Pass(milliseconds);
        Kick(_target, distance: 4, duration: 0.4f);
        Assert.Equal(kicks, _defender.All<SpecialInfluenceEvent>().Count);
    }

    [Theory]
    [InlineData(true, 5, 0.4f, 1)]
    [InlineData(false, 5, 0.4f, 0)]
    [InlineData(true, 40, 0.4f, 0)]
    [InlineData(true, 5, 9, 0)]
    [InlineData(true, 5, float.NaN, 0)]
    public void Only_a_plausible_kick_reaches_the_other_clients(bool isNear, float distance, float duration, int relayed)
    {
        // Without this the tank stays at its starting place, which is the case where the kick must
        // be refused for distance.
        if (isNear)
            DriveUp();

        Kick();
        Assert.Empty(_defender.All<SpecialInfluenceEvent>()); // no dash yet

        _server.World.RequireSystem<AbilitySystem>().ChargeAbility(_tank);
        Dash(_attacker);
        Kick();
        // Sent twice, yet at most one event is expected at the defender, and none at the attacker
        // who reported it.
        Kick();
        Assert.Equal((0, relayed), (_attacker.All<SpecialInfluenceEvent>().Count, _defender.All<SpecialInfluenceEvent>().Count));
        // A distance of 5 is accepted but shortened to about 4, whereas 40 is refused altogether.
        // NaN needs its own case because every ordered comparison with it is false, so a plain
        // upper limit would let it pass.
        Assert.All(_defender.All<SpecialInfluenceEvent>(), kick =>
            Assert.Equal(4, Vector2.Distance(_target.Position, kick.KickPosition.Value), 0.1f)); // and no further than a dash kicks

        // The local function hides the method of the same name, so "this." is needed to reach the
        // one with parameters.
        void Kick() => this.Kick(_target, distance, duration);
    }

    [Fact]
    public void Emojis_and_self_destruction_work_only_on_the_senders_vehicle()
    {
        // Sends the same emoji for the own and for the enemy vehicle; only the own one may show
        // it, and it must be gone 5 seconds later.
        foreach (var vehicle in new[] { _tank, _target })
        {
            _attacker.Request<BattleEmojiRequest>(emoji =>
                (emoji.VehicleId.Value, emoji.EmojiId.Value, emoji.UserCategory.Value) = (vehicle.CharacterId, 2, UserCategory.A));
        }

        _attacker.Request<CharacterSelfDestroyRequest>(request => request.CharacterId.Value = _target.CharacterId);
        _server.Pass(100);
        Assert.Equal((2, 0, (0, 0)), (_tank.GetActiveEmoji(), _target.GetActiveEmoji(), Damage));

        _server.Pass(5000);
        Assert.Equal(0, _tank.GetActiveEmoji());
    }

    [Fact]
    public void A_dynamic_obstacle_obeys_the_player_who_claimed_it_first()
    {
        var id = _server.Rooms[0].RequireComponent<RoomConfiguratorComponent>().Map.DynamicObstacles[0].ObstacleId;
        var obstacle = _server.World.DynamicObstacleSystem.GetObstacleControl(id)!.DynamicObstacle;
        // Each player names the owner id of their own vehicle, so the second push is refused
        // because the obstacle is already claimed. The position near 1 instead of 9 shows that the
        // late push moved nothing either.
        Push(_defender, _target.OwnerId, new Vector2(1, 1));
        Push(_bystander, _server.Vehicle(3).OwnerId, new Vector2(9, 9));

        Assert.Equal(_target.OwnerId, obstacle.ControlledOwnerId);
        Assert.InRange(obstacle.Position.x, 0.9f, 1.1f);

        void Push(TestPlayer player, byte ownerId, Vector2 position)
        {
            var change = new DynamicObstacleInfoParam();
            (change.ObstacleId.Value, change.ControlledOwnerId.Value, change.Position.Value) = (id, ownerId, position);
            player.Request<DynamicObstacleChangedRequest>(request => request.Obstacles.Add(change));
            _server.Pass(0);
        }
    }

    [Theory]
    [InlineData(50, 0.05f)]
    [InlineData(250, 0.1f)]
    [InlineData(-600_000, -0.1f)]
    public void A_reports_age_moves_the_vehicle_ahead_within_limits(long age, float seconds)
    {
        // Prediction starts at the origin with input to the right, so x is the distance moved
        // ahead. An age of 50 ms counts as 0.05 s, 250 ms is cut to 0.1 s, and a timestamp ten
        // minutes in the future gives -0.1 s.
        _tank.MoveInput = Vector2.Right;
        var predicted = _server.Rooms[0].CharacterComponent.PredictCharacterPosition!(_tank, Vector2.Zero, TimeInfo.GlobalTimestamp - age);

        Assert.Equal(seconds * 0.33f * _tank.MaxSpeed, predicted.x, 0.001f);
    }

    /// <summary>
    /// Three units is nearer than the 3.3 at which the ram test has its contact.
    /// </summary>
    private void DriveUp() => _server.Move(_attacker, _target.Position + Vector2.Left * 3);

    /// <summary>
    /// The request names the attacker's tank whoever sends it, so passing another player tests the
    /// use of a foreign vehicle.
    /// </summary>
    private void Dash(TestPlayer sender)
    {
        sender.Request<ActivateAbilityRequest>(request =>
        {
            request.VehicleId.Value = _tank.CharacterId;
            request.AbilityId.Value = AbilityConfig.Identifier.Dash;
            request.Aim.Value = Vector2.Right;
        });
        _server.Pass(0);
    }

    /// <summary>
    /// Unlike the other helpers it does not pass the server on; the caller does that with the delay
    /// it wants to test.
    /// </summary>
    private void EndDash() => _attacker.Request<DeactivateAbilityRequest>(request =>
        (request.VehicleId.Value, request.AbilityId.Value) = (_tank.CharacterId, AbilityConfig.Identifier.Dash));

    /// <summary>
    /// The kick position lies to the right of the victim, the direction in which Dash aims.
    /// </summary>
    private void Kick(Vehicle victim, float distance, float duration)
    {
        _attacker.Request<SpecialInfluenceRequest>(kick =>
        {
            kick.VehicleId.Value = victim.CharacterId;
            kick.KickPosition.Value = victim.Position + Vector2.Right * distance;
            kick.KickDuration.Value = duration;
        });
        _server.Pass(0);
    }

    /// <summary>Reports a collision that claims no damage for the attacker's tank and the maximum for the other vehicle.</summary>
    private void Collide(TestPlayer sender, Vehicle? other = null)
    {
        sender.Request<VehicleCollisionRequest>(request =>
        {
            (request.FirstCharacterId.Value, request.FirstVehicleDamageModifier.Value) = (_tank.CharacterId, 0);
            (request.SecondCharacterId.Value, request.SecondVehicleDamageModifier.Value) = ((other ?? _target).CharacterId, 3);
            request.CollisionDirection.Value = Vector2.Right;
        });
        _server.Pass(0);
    }
}
