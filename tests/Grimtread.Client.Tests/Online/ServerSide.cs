using Grimtread.Model.Vehicles;
using Grimtread.Server.Tests.Battle;
using Vek.Cloud.Server.Network;

namespace Grimtread.Client.Tests.Online;

/// <summary>The battle server of an <see cref="OnlineDuel"/>. It repairs both vehicles all the time.</summary>
public sealed class ServerSide : IDisposable
{
    private readonly TestBattleServer _server = new();

    public ServerSide(string vehicle) => _server.Issue(DuelSetup.Create(Enum.Parse<VehicleConfig.Identifier>(vehicle)));

    public string Passport => _server.Passport.Serialize();

    /// <summary>Connects a client. Returns what receives its datagrams.</summary>
    public Action<byte[]> Connect(Action<byte[], bool, bool> send)
    {
        var transport = new Transport(send);
        _server.Accept(transport);
        return transport.OnReceive;
    }

    public void Pass(int milliseconds)
    {
        _server.Pass(milliseconds);
        foreach (var character in _server.Rooms.SelectMany(room => room.GameWorldComponent.GameWorld.CharacterSystem.Characters))
            character.Health = character.MaxHealth;
    }

    public void Dispose() => _server.Dispose();

    private sealed class Transport(Action<byte[], bool, bool> send) : INetworkPeer
    {
        public int Id => 1;

        public Action<int>? OnDisconnectHandler { private get; set; }

        public Action? OnConnectHandler { private get; set; }

        public Action<byte[]>? OnReceiveBinaryHandler { private get; set; }

        public void SetReady()
        {
        }

        public void Send(ReadOnlySpan<byte> data, bool isReliable, bool isOrdered) => send(data.ToArray(), isReliable, isOrdered);

        public void Disconnect(int code) => OnDisconnectHandler?.Invoke(code);

        public void OnConnect() => OnConnectHandler?.Invoke();

        public void OnReceive(byte[] data) => OnReceiveBinaryHandler?.Invoke(data);
    }
}
