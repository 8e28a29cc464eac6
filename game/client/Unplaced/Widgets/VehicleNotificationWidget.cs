using Grimtread.Client.Lobby;
using Grimtread.Client.Platform.Storage;

namespace Grimtread.Client.Unplaced.Widgets;

/// <summary>Records the vehicles that the player has already driven as seen. It shows no count.</summary>
public sealed class VehicleNotificationWidget : LobbyNotificationBaseWidget
{
    protected override void OnCreated()
    {
        var driven = LobbyData.Slots.VehicleSlots.Value.Where(slot => slot.Trophies >= 1).Select(slot => slot.VehicleConfigId);
        SeenVehicles.Add(
            LocalStorage.Model.VehicleLobbyNotifications.Count == 0 ? driven.Prepend(LobbyData.User.SelectedVehicleId) : driven);
    }
}
