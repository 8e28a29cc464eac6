using Grimtread.Model.Vehicles;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Geometry;
using Vek.Testing;

namespace Grimtread.Client.Tests.Online;

/// <summary>Two real clients in a battle on a real battle server, in one process and in stepped time, over a poor connection.</summary>
internal sealed class OnlineDuel : IDisposable
{
    private readonly FakeTimeProvider _time = new();
    private readonly System.Random _random;
    private readonly dynamic _server;
    private readonly List<(LossyLink Up, LossyLink Down)> _links = [];
    private readonly WireQuality _quality;
    private int _frame;

    public OnlineDuel(VehicleConfig.Identifier vehicle, WireQuality quality, int seed = 1)
    {
        (_random, _quality) = (new System.Random(seed), quality);
        _server = SeparateProcess.Start<ServerSide>(vehicle.ToString());
        Players = [Join(1, vehicle.ToString()), Join(2, vehicle.ToString())];
        while (!(Players[0].IsReady && Players[1].IsReady))
        {
            Assert.True(_frame < 60 * 30, string.Join('\n', (string[])Players[0].Errors));
            Step();
        }
    }

    /// <summary>The clients, as <see cref="PlayerSide"/>.</summary>
    public dynamic[] Players { get; }

    public long SentBytes => _links[0].Up.Bytes;

    /// <summary>Returns the true pose of a player's vehicle.</summary>
    public Pose Truth(int player) => new((float[])Players[player].Own);

    /// <summary>Returns the pose in which the other player sees it.</summary>
    public Pose View(int player) => new((float[])Players[1 - player].Other);

    public void Step()
    {
        var milliseconds = ++_frame % 3 == 0 ? 16 : 17; // the clients run at 60 frames a second
        _time.Advance(TimeSpan.FromMilliseconds(milliseconds));
        foreach (var (up, _) in _links)
            up.Deliver();

        _server.Pass(milliseconds);
        for (var i = 0; i < Players.Length; i++)
        {
            if ((_frame + i) % 2 == 0) // a client reads the network every 33 ms
                _links[i].Down.Deliver();

            Players[i].Step();
        }
    }

    public void StepSeconds(float seconds)
    {
        for (var end = _frame + seconds * 60f; _frame < end;)
            Step();
    }

    public void Dispose()
    {
        foreach (var player in Players)
            player.Dispose();

        _server.Dispose();
    }

    private dynamic Join(int userId, string vehicle)
    {
        LossyLink? up = null;
        Action<byte[], bool, bool> send = (data, isReliable, isOrdered) => up!.Send(data, isReliable, isOrdered);
        var player = SeparateProcess.Start<PlayerSide>(userId, vehicle, (string)_server.Passport, send);
        var down = new LossyLink(_time, _random, data => player.Receive(data)) { Quality = _quality };
        up = new LossyLink(_time, _random, _server.Connect(new Action<byte[], bool, bool>(down.Send))) { Quality = _quality };
        _links.Add((up, down));
        return player;
    }

    /// <summary>A vehicle's position, and the angles of its hull and turret in degrees.</summary>
    public readonly record struct Pose(Vector2 Position, float Hull, float Turret)
    {
        public Pose(float[] values) : this(new Vector2(values[0], values[1]), values[2], values[3])
        {
        }
    }
}
