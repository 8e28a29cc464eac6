using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Tests.Rooms;

public sealed class AmmoRequestTests : IDisposable
{
    private const int Gun = 300;
    private const int Mortar = 301;

    private readonly TestRoom _room = new();
    private readonly List<Ammo> _fired = [];
    private readonly TestPeer _peer;
    private readonly Character _shooter; // at (10, 0), looks up

    public AmmoRequestTests()
    {
        (_peer, _shooter) = _room.JoinWithVehicle();
        _room.World.AmmoSystem.OnAmmoCreated += _fired.Add;
        var configs = _room.Room.ConfigComponent.AmmoConfigStorage;
        configs.AddConfig(Gun, new BulletConfig { ConfigId = Gun, Range = 20, Speed = 10, MaxShotsPerRequest = 3, MaxShotsPerSecond = 5 });
        configs.AddConfig(Mortar, new GrenadeConfig { ConfigId = Mortar, Range = 20, Speed = 10 });
    }

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_shot_leaves_the_muzzle_of_a_vehicle_that_has_driven_on_since()
    {
        _room.World.CharacterSystem.GetCharacterControl(1)!.TargetMovePoint = new Vector2(11, 0); // reported since the last tick
        _shooter.MoveInput = Vector2.Right; // 10 a second, for 0.08 seconds
        _room.Request(_peer, Shot(Gun, direction: Vector2.Left));
        AssertFired(new Vector2(11.8f, 2.5f), new Vector2(-8.2f, 2.5f));
        Assert.Equal((4, "a"), (_fired[0].ShotIndex, _fired[0].UserData));

        _fired.Clear();
        _room.Request(_peer, Shot(Mortar, aimPosition: new Vector2(3, 4)));
        AssertFired(new Vector2(11.8f, 0), new Vector2(3, 4));
    }

    [Fact]
    public void A_client_cannot_fire_from_afar_and_be_back_before_the_other_players_see_it()
    {
        var control = _room.World.CharacterSystem.GetCharacterControl(1)!;
        foreach (var x in new[] { 30, 50, 10 }) // reported between two ticks
        {
            control.TargetMovePoint = new Vector2(x, 0);
            _room.Request(_peer, Shot(Gun));
        }

        _room.Pass(33);
        Assert.All(_fired, ammo => Assert.Equal(_shooter.Position.x, ammo.StartPosition.x));
        _room.Pass(33);
        Assert.Equal(10, _shooter.Position.x);
    }

    [Fact]
    public void A_shot_leaves_the_muzzle_however_far_away_the_vehicle_aims()
    {
        _shooter.Aim = new Vector2(0, 15);
        _room.Request(_peer, Shot(Gun));
        AssertFired(new Vector2(10, 2.5f), new Vector2(10, 22.5f));
    }

    [Fact]
    public void No_shot_starts_or_lands_beyond_the_reach_of_its_gun()
    {
        var configs = _room.Room.ConfigComponent.AmmoConfigStorage;
        (configs.GetConfig(Mortar)!.MinAimDistance, configs.GetConfig(Mortar)!.MaxAimDistance) = (4, 22);

        _room.Request(_peer, Shot(Mortar, aimPosition: new Vector2(10, 100)));
        AssertFired(new Vector2(10, 0), new Vector2(10, 22));

        _fired.Clear();
        _room.Request(_peer, Shot(Mortar, aimPosition: new Vector2(9, 0)));
        AssertFired(new Vector2(10, 0), new Vector2(6, 0));
    }

    [Fact]
    public void A_volley_that_is_refused_for_another_reason_takes_nothing_from_the_magazine()
    {
        var payments = 0;
        _room.Room.AmmoComponent.ValidateAmmoGroupInstantiate = (_, _) => ++payments > 0;

        _room.Request(_peer, Volley(4)); // one more than the gun fires at once

        Assert.Equal((0, 0), (payments, _fired.Count));
    }

    [Fact]
    public void Firing_a_foreign_unknown_or_unloaded_gun_is_refused()
    {
        var (stranger, _) = _room.JoinWithVehicle();
        _room.Request(stranger, Shot(Gun));
        _room.Request(_peer, Shot(999));
        var charged = Shot(Gun);
        charged.ExtendedUserData.Value = new DataTable { [(byte)1] = float.NaN };
        _room.Request(_peer, charged);
        _room.Room.AmmoComponent.ValidateAmmoInstantiate = owner => owner != _shooter.OwnerId;
        _room.Request(_peer, Shot(Gun));
        Assert.Empty(_fired);

        _room.Room.AmmoComponent.ValidateAmmoInstantiate = null;
        for (var i = 0; i < 9; i++)
            _room.Request(_peer, Shot(Gun));

        Assert.Equal(4, _fired.Count); // one now, and those of the next 0.75 seconds early
        _room.Pass(1000);
        _room.Request(_peer, Shot(Gun));
        Assert.Equal(5, _fired.Count);
    }

    [Fact]
    public void A_volley_fires_one_barrel_after_the_other()
    {
        _room.Request(_peer, Volley(3, delay: 0.1f));
        var times = new List<int>();
        for (var i = 0; i <= 300; i += 33)
        {
            _room.Pass(33);
            times.AddRange(Enumerable.Repeat(i, _fired.Count - times.Count));
        }

        Assert.Equal([0, 99, 198], times);
        Assert.Equal([0, 1, 2], _fired.Select(ammo => (int)ammo.ShotIndex));
        Assert.Equal([0, 1, 2], _fired.Select(ammo => ammo.StartPosition.x - 10));
        Assert.All(_fired, ammo => Assert.Equal(new Vector2(10, 20), ammo.AimPoint));
    }

    [Theory]
    [InlineData(true, new float[] { 6, 10, 14 })]
    [InlineData(false, new float[] { 10, 10, 10 })]
    public void A_client_can_choose_neither_the_rhythm_nor_the_spread_of_a_known_gun(bool isParallel, float[] starts)
    {
        _room.Room.ConfigComponent.AmmoConfigStorage.GetConfig(Gun)!.Volley = new VolleyPattern(0.1f, 8, isParallel, IsFollowing: false);
        var volley = Volley(3, delay: 5);
        volley.UpdatePosition.Value = true;

        _room.Request(_peer, volley);
        _room.Pass(33);
        Assert.Single(_fired);
        _room.Pass(198);

        Assert.Equal(starts, _fired.Select(ammo => MathF.Round(ammo.StartPosition.x, 2)));
        Assert.Equal([6, 10, 14], _fired.Select(ammo => MathF.Round(ammo.AimPoint.x, 2)));

        _fired.Clear();
        _room.Pass(1000);
        volley = Volley(3);
        volley.ShotIndexes.Value = [2, 1, 0];
        _room.Request(_peer, volley);
        _room.Pass(231);
        Assert.Equal([14, 10, 6], _fired.Select(ammo => MathF.Round(ammo.AimPoint.x, 2)));
    }

    [Fact]
    public void A_moving_volley_starts_where_the_muzzle_is_by_then()
    {
        var volley = Volley(2, delay: 0.1f);
        volley.UpdatePosition.Value = true;
        _room.Request(_peer, volley);
        _room.Pass(33);
        _room.World.CharacterSystem.GetCharacterControl(1)!.TargetMovePoint = new Vector2(50, 0);
        _shooter.Aim = Vector2.Right;
        _room.Pass(132);

        Assert.Equal([new Vector2(10, 2.5f), new Vector2(53, 0.5f)], _fired.Select(ammo => ammo.StartPosition));
        Assert.Equal(new Vector2(73, 0.5f), _fired[1].AimPoint);
    }

    [Fact]
    public void A_volley_must_be_whole_and_no_larger_than_the_gun()
    {
        var broken = Volley(2);
        broken.ShootOffsets.Params.RemoveAt(1);
        _room.Request(_peer, broken);
        _room.Request(_peer, Volley(4));
        Assert.Empty(_fired);

        // A client can send any number as a delay.
        _room.Request(_peer, Volley(2, delay: float.NaN));
        _room.Request(_peer, Volley(2, delay: -1e30f));
        _room.Pass(66);
        Assert.Equal(4, _fired.Count);
        _room.Pass(1000);
        _room.Request(_peer, Volley(2, delay: 1e30f));
        _room.Pass(10_100);
        Assert.Equal(6, _fired.Count);
    }

    private static AmmoInstantiateRequest Shot(int configId, Vector2? direction = null, Vector2? aimPosition = null)
    {
        var shot = new AmmoInstantiateRequest
        {
            CharacterId = { Value = 1 },
            AmmoConfigId = { Value = configId },
            Direction = { Value = direction ?? Vector2.Up },
            ShotIndex = { Value = 4 },
            UserData = { Value = "a" },
        };
        if (aimPosition != null)
            shot.AimPosition.Value = aimPosition.Value;

        return shot;
    }

    /// <summary>Creates a request for shots aimed at (10, 20), each fired from one unit further right.</summary>
    private static AmmoGroupInstantiateRequest Volley(int shots, float? delay = null)
    {
        var volley = new AmmoGroupInstantiateRequest
        {
            CharacterId = { Value = 1 },
            BulletConfigId = { Value = Gun },
            ShotIndexes = { Value = [.. Enumerable.Range(0, shots).Select(i => (byte)i)] },
        };
        for (var i = 0; i < shots; i++)
        {
            Add(volley.AimPositions, new Vector2(10, 20));
            Add(volley.ShootOffsets, new Vector2(i, 0));
            if (delay != null)
                volley.Delays.Add(new FloatParam { Value = i * delay.Value });
        }

        return volley;
    }

    private static void Add(ArrayParam<ShortVector2Param> positions, Vector2 position)
    {
        var param = positions.CreateItem();
        param.Value = position;
        positions.Add(param);
    }

    private void AssertFired(Vector2 start, Vector2 aimPoint)
    {
        var ammo = Assert.Single(_fired);
        Assert.Equal(0, Vector2.Distance(start, ammo.StartPosition), 0.001);
        Assert.Equal(0, Vector2.Distance(aimPoint, ammo.AimPoint), 0.001);
    }
}
