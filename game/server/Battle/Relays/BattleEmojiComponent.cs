using Grimtread.Model;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Vehicles;
using Grimtread.Model.Emojis;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Room;
using Vek.Core.Configuration;
using Vek.Core.Logging;
using Vek.Network.GameServer;
using Vek.Network.Server;
using Vek.Simulation.Characters;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Relays;

/// <summary>Shows an emoji above a vehicle for the emoji's lifetime.</summary>
public sealed class BattleEmojiComponent(RoomContext room) : RoomComponent(room)
{
    private readonly Dictionary<Character, IDisposable> _pendingClears = [];

    [RequestHandler(BattleRequestCode.BattleEmoji)]
    public INetworkResponse? OnBattleEmojiRequest(INetworkRequest request, IClientPeer peer)
    {
        var emoji = (BattleEmojiRequest)request;
        if (World.CharacterSystem.GetCharacterById(emoji.VehicleId.Value) is not { } vehicle)
            Log.Info("Cannot find vehicle for emoji; vehicleId = " + emoji.VehicleId.Value);
        else if (Room.IsControlledBy(peer, vehicle))
            Show(vehicle, emoji.EmojiId.Value, emoji.UserCategory.Value);

        return null;
    }

    [VehicleDestroyedHandler]
    public void OnVehicleDestroyed(Vehicle vehicle) => Clear(vehicle);

    private void Show(Character vehicle, int emojiId, UserCategory category)
    {
        if (Application.Get<EmojiConfigStorage>(category).GetConfig(emojiId) is not { } config)
        {
            Log.Error($"Try to show not exist emoji {emojiId}");
            return;
        }

        vehicle.ActivateEmoji(emojiId);
        CancelClear(vehicle);
        _pendingClears.Add(vehicle, Room.Schedule(() => Clear(vehicle), config.LifeTime));
    }

    private void Clear(Character vehicle)
    {
        CancelClear(vehicle);
        vehicle.DeactivateEmoji();
    }

    private void CancelClear(Character vehicle)
    {
        if (_pendingClears.Remove(vehicle, out var pending))
            pending.Dispose();
    }
}
