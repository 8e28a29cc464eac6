using Grimtread.Client.App.Sandbox;
using Grimtread.Client.App.Scenes;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Model.Vehicles;
using Grimtread.Server.Tests.Battle;
using Vek.Cloud.Client;
using Vek.Cloud.Client.TimeSync;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Rooms;
using Vek.Core.Geometry;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Network.Transport;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tests.Online;

/// <summary>The real client of one player of an <see cref="OnlineDuel"/>.</summary>
public sealed class PlayerSide : IOfflineServerPeer, IDisposable
{
    private readonly TestClient _client = TestClient.WithProfile();
    private readonly RoomPassport _passport;
    private readonly OperationBatch _batch;

    /// <param name="send">Sends a datagram to the server.</param>
    public PlayerSide(int userId, string vehicle, string passport, Action<byte[], bool, bool> send)
    {
        _client.Host.IsSmooth = true;
        _passport = RoomPassport.Deserialize(passport)!;
        _batch = new OperationBatch((data, isReliable, isOrdered) => send(data.ToArray(), isReliable, isOrdered));
        CloudEngine.Instance.ChangeUserId(userId);
        LocalProfile.Instance.User.SetUserId(userId);
        SceneTransitionManager.Instance.PlayIsolated(DuelSetup.Create(Enum.Parse<VehicleConfig.Identifier>(vehicle)));
    }

    public bool IsReady => BattleLifecycle.Instance.IsBattleStarted && Vehicles.Count() == 2;

    public string[] Errors => [.. _client.Log.Errors];

    /// <summary>The player's own vehicle: x, y, and the angles of the hull and the turret in degrees.</summary>
    public float[] Own => PoseOf(FiringRange.Hero);

    /// <summary>The other player's vehicle as this client shows it, like <see cref="Own"/>.</summary>
    public float[] Other => PoseOf(Vehicles.First(vehicle => !vehicle.IsHeroOwner));

    private static IEnumerable<VehicleBehaviour> Vehicles => CharacterObjectManager.Instance.Characters.OfType<VehicleBehaviour>();

    /// <summary>Handles a datagram from the server.</summary>
    public void Receive(byte[] data)
    {
        var reader = DataReader.GetBinaryReader(data);
        while (!reader.IsEndOfData)
            OfflineBridge.ServerSendOperation(NetworkOperationFactory.Deserialize(reader)!);
    }

    public void Step()
    {
        // The last subscriber serves the client, which also starts a server of its own.
        OfflineBridge.CreateServerPeer -= Serve;
        OfflineBridge.CreateServerPeer += Serve;
        TimeManager.Instance.IsEnabled = true;
        _client.Step();
    }

    /// <summary>Holds the move stick in a direction, or releases it when both are 0.</summary>
    public void Drive(float x, float y) => FiringRange.Drive(x == 0f && y == 0f ? null : new Vector2(x, y));

    public void AimAt(float x, float y) => FiringRange.AimAt(new Vector2(x, y), useAbility: false);

    public void Dash(float x, float y) => AbilityManager.Activate(new Vector2(x, y).Normalized, FiringRange.Hero, useValidation: false);

    public void Dispose() => _client.Dispose();

    void IOfflineServerPeer.Receive(INetworkOperation operation)
    {
        if (operation is AuthRequest login)
            login.SessionId.Value = TestBattleServer.SessionId;
        else if (operation is JoinRoomRequest entrance)
            entrance.Passport.Value = _passport;

        _batch.Send(operation);
    }

    void IOfflineServerPeer.Disconnect(byte code)
    {
    }

    private static float[] PoseOf(VehicleBehaviour vehicle) =>
    [
        vehicle.Position2d.x, vehicle.Position2d.y, Vector2.SignedAngle(Vector2.Up, vehicle.Direction2d),
        Vector2.SignedAngle(Vector2.Up, vehicle.Visual.Tower.Forward.ToVector2()),
    ];

    private IOfflineServerPeer Serve(OfflineTransportPeer transportPeer) => this;
}
