using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Vek.Cloud.Messages;
using Vek.Cloud.Messages.Game;
using Vek.Cloud.Rooms;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Simulation.Messages;

namespace Grimtread.Bench.BattleServer;

/// <summary>
/// A simulated player: it joins a battle, circles the middle of the map from where it spawns, reports 60 times a second and keeps firing
/// inward.
/// </summary>
internal sealed class BattleClient : BenchClient
{
    private const double FramePeriod = 1.0 / 60;
    private const int FramesPerShot = 30; // faster than most guns reload; the server postpones or refuses the surplus
    private const float DegreesPerSecond = 50; // slower than any vehicle drives

    private readonly int _userId;
    private readonly RoomPassport _passport;
    private double _nextFrame = System.Random.Shared.NextDouble() * FramePeriod;
    private double _lastFrame;
    private int _frames;
    private int? _vehicleId;
    private Vector2 _position;

    public BattleClient(int port, int userId, RoomPassport passport)
        : base(port)
    {
        _userId = userId;
        _passport = passport;
    }

    /// <param name="now">The current time in seconds.</param>
    public void Update(double now)
    {
        if (now < _nextFrame)
            return;

        _nextFrame = Math.Max(_nextFrame + FramePeriod, now);
        var seconds = (float)(now - _lastFrame);
        _lastFrame = now;
        Socket.PollEvents();
        if (_vehicleId is { } vehicleId)
            Drive(vehicleId, seconds);

        Socket.ManualUpdate(1000 * seconds);
    }

    protected override void Receive(INetworkOperation operation)
    {
        switch (operation)
        {
            case HandShakeOperation:
                var login = new AuthRequest();
                (login.UserId.Value, login.SessionId.Value, login.UserName.Value) = (_userId, 1, "player " + _userId);
                Send(login);
                break;

            case AuthEvent:
                var join = new JoinRoomRequest();
                join.Passport.Value = _passport;
                Send(join);
                break;

            case ReadyForBattleEvent:
                Send(new ConfirmConfigRequest());
                Send(new NeedSyncRequest());
                break;

            case CharacterDestroyedEvent destroyed when destroyed.CharacterId.Value == _vehicleId:
                _vehicleId = null;
                break;

            case GameInfoEvent info when _vehicleId == null && info.Characters.Params.Find(IsOwnLivingVehicle) is { } vehicle:
                (_vehicleId, _position) = (vehicle.CharacterId.Value, vehicle.Position.Value);
                break;
        }
    }

    private bool IsOwnLivingVehicle(CharacterInfoParam character) =>
        character.CharacterConfigId.ValueOrDefault == OrvaneConfigurator.GetBaseCharacterConfigId(_userId)
        && character.Health.ValueOrDefault > 0;

    private void Drive(int vehicleId, float seconds)
    {
        _position.Rotate(DegreesPerSecond * seconds);
        var outward = _position.Normalized;
        var movement = new CharacterMovementParam();
        movement.CharacterId.Value = vehicleId;
        movement.Timestamp.Value = TimeInfo.GlobalTimestamp;
        movement.Position.Value = _position;
        movement.Direction.Value = movement.MoveInput.Value = outward.PerpendicularCounterClockwise();
        movement.Aim.Value = -outward;
        var report = new CharacterBatchMovementRequest();
        report.Data.Add(movement);
        Send(report);
        if (++_frames % FramesPerShot != 0)
            return;

        var shot = new AmmoInstantiateRequest();
        shot.CharacterId.Value = vehicleId;
        shot.AmmoConfigId.Value = OrvaneConfigurator.GetBaseAmmoConfigId(_userId);
        shot.Direction.Value = -outward;
        shot.ShotIndex.Value = 0;
        Send(shot);
    }

    private void Send(INetworkRequest request)
    {
        request.TemporaryIdentifier = 1;
        Batch.Send(request);
    }
}
