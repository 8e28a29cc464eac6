using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Tests.Rooms;

public sealed class CharacterRequestTests : IDisposable
{
    private readonly TestRoom _room = new();

    public void Dispose() => _room.Dispose();

    [Fact]
    public void A_vehicle_is_where_its_client_puts_it_with_the_next_tick()
    {
        var (peer, vehicle) = _room.JoinWithVehicle();
        _room.Request(peer, Batch(Movement(vehicle, new Vector2(3, 4)), Movement(null, Vector2.One), Aim(vehicle, Vector2.Right)));
        Assert.Equal((Vector2.Zero + new Vector2(10, 0), Vector2.Right), (vehicle.Position, vehicle.Aim));

        _room.Pass(33);
        Assert.Equal(new Vector2(3, 4), vehicle.Position);
    }

    [Fact]
    public void The_game_corrects_every_position_and_predicts_those_of_vehicles()
    {
        var (peer, vehicle) = _room.JoinWithVehicle();
        var reported = new List<byte>();
        var characters = _room.Room.CharacterComponent;
        characters.PredictCharacterPosition = (_, position, _) => position + Vector2.Right;
        characters.ValidateCharacterPosition = (_, position) => position * 2;
        characters.OnUserDataProcess += (_, data) => reported.Add(data);
        var report = Movement(vehicle, Vector2.One);
        report.UserData.Value = 7;

        _room.Request(peer, Batch(report));
        _room.Pass(33);
        Assert.Equal(new Vector2(3, 2), vehicle.Position);
        Assert.Equal([7], reported);

        vehicle.CharacterType = CharacterType.Turret;
        _room.Request(peer, Batch(Movement(vehicle, Vector2.One)));
        _room.Pass(33);
        Assert.Equal(Vector2.One * 2, vehicle.Position);
    }

    [Fact]
    public void A_client_can_move_only_its_own_vehicle_and_its_bots()
    {
        var (first, vehicle) = _room.JoinWithVehicle();
        var (second, _) = _room.JoinWithVehicle();
        _room.Request(second, Batch(Movement(vehicle, Vector2.One)));
        _room.Pass(33);
        Assert.Equal(new Vector2(10, 0), vehicle.Position);

        Character bot = null!;
        _room.Do(() =>
        {
            var owner = _room.World.OwnerSystem.CreateOwner();
            bot = _room.AddVehicle(owner.OwnerId);
            _room.Room.BotComponent.CreateBot(owner);
        });
        Assert.Same(first, _room.Room.MasterPlayerComponent.Master!.Peer);
        _room.Request(second, Batch(Movement(bot, Vector2.One)));
        _room.Request(first, Batch(Movement(bot, new Vector2(5, 5))));
        _room.Pass(33);
        Assert.Equal(new Vector2(5, 5), bot.Position);
    }

    [Theory]
    [InlineData(50, 50)]
    [InlineData(80, 40)] // older than the ping allows
    [InlineData(-5, 40)] // a timestamp in the future
    public void Lag_is_measured_from_a_report_unless_a_clock_is_wrong(int age, int lag)
    {
        var (peer, vehicle) = _room.JoinWithVehicle(ping: 40);
        _room.Request(peer, Batch(Movement(vehicle, Vector2.One, age)));
        Assert.Equal(lag, vehicle.Lag);
    }

    [Fact]
    public void Trust_is_lost_above_one_threshold_and_regained_below_another()
    {
        var (peer, vehicle) = _room.JoinWithVehicle(ping: 1000);
        var trace = new List<bool>();
        foreach (var lag in new[] { 170, 181, 140, 129 })
        {
            for (var i = 0; i < 10; i++) // the average counts
                _room.Request(peer, Batch(Movement(vehicle, Vector2.One, lag)));

            trace.Add(vehicle.Trust);
        }

        Assert.Equal([true, false, false, true], trace);
    }

    [Fact]
    public void Clients_edit_characters_only_where_the_room_allows_it()
    {
        var (peer, vehicle) = _room.JoinWithVehicle();
        var change = new CharacterSetPropertyRequest
        {
            CharacterId = { Value = vehicle.CharacterId }, Health = { Value = 50 },
            HealthIncrement = { Value = 10 }, HealthAdder = { Value = 100 },
        };
        _room.Request(peer, change);
        Assert.Equal(100, vehicle.Health);

        _room.Room.CharacterComponent.IsCharacterSetPropertyEnabled = true;
        _room.Request(peer, change);
        Assert.Equal((110, 200), (vehicle.Health, vehicle.MaxHealth)); // half of it stays half, and only then it is healed
    }

    private static CharacterBatchMovementRequest Batch(params CharacterMovementParam[] movements)
    {
        var request = new CharacterBatchMovementRequest();
        request.Data.Add(movements);
        return request;
    }

    private static CharacterMovementParam Movement(Character? character, Vector2 position, int age = 0) => new()
    {
        CharacterId = { Value = character?.CharacterId ?? 200 },
        Position = { Value = position },
        Timestamp = { Value = TimeInfo.GlobalTimestamp - age },
    };

    private static CharacterMovementParam Aim(Character character, Vector2 aim) => new()
    {
        CharacterId = { Value = character.CharacterId }, Aim = { Value = aim }, Timestamp = { Value = TimeInfo.GlobalTimestamp },
    };
}
