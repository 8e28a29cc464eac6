using Grimtread.Client.Platform.Storage;
using Grimtread.Model;
using Grimtread.Model.Accounts;
using Grimtread.Model.Leagues;
using Grimtread.Model.Vehicles;
using System.Globalization;
using Vek.Cloud.Client.Inventory;
using Vek.Core.Logging;
using Vek.Engine.Storage;

namespace Grimtread.Client.Session.Profile;

public partial class LocalProfile
{
    public sealed class UserData
    {
        private const int NotAuthorized = -1;
        private const string SkinKey = "selected_skin_";

        private readonly InventoryItem<int> _currentVehicle = Item<int>(InventoryCode.UserData.CurrentVehicle);
        private readonly InventoryItem<int> _currentGameMode = Item<int>(InventoryCode.UserData.CurrentGameMode);
        private readonly InventoryItem<int> _currentTeamMode = Item<int>(InventoryCode.UserData.CurrentTeamMode);

        public InventoryItem<int> SelectedVehicleProperty { get; } = Item<int>(InventoryCode.UserData.SelectedVehicle);

        public InventoryItem<int> CurrentLeagueProperty { get; } = Item<int>(InventoryCode.UserData.CurrentLeague);

        public InventoryItem<int> MaxLeagueProperty { get; } = Item<int>(InventoryCode.UserData.MaxLeague);

        public InventoryItem<int> TotalTrophies { get; } = Item<int>(InventoryCode.UserData.TotalTrophies);

        /// <summary>The trophies that count for the trophy road.</summary>
        public InventoryItem<int> TrophyRoad { get; } = Item<int>(InventoryCode.UserData.TrophyRoad);

        /// <summary>A bit for each claimed level of the trophy road.</summary>
        public InventoryItem<long> TrophyRoadClaimed { get; } = Item<long>(InventoryCode.UserData.TrophyRoadClaimed);

        public InventoryItem<List<int>> ClaimedRewardIds { get; } = Item<List<int>>(InventoryCode.UserData.ClaimedRewards);

        /// <summary>The vehicle shown in the hangar.</summary>
        public VehicleConfig.Identifier SelectedVehicleId
        {
            get => (VehicleConfig.Identifier)SelectedVehicleProperty.ValueOrDefault;
            set => SetAndSync(SelectedVehicleProperty, (int)value);
        }

        /// <summary>The vehicle that goes into the next battle.</summary>
        public VehicleConfig.Identifier CurrentVehicleId
        {
            get => (VehicleConfig.Identifier)_currentVehicle.ValueOrDefault;
            set => SetAndSync(_currentVehicle, (int)value);
        }

        public GameMode CurrentGameMode
        {
            get => (GameMode)_currentGameMode.ValueOrDefault;
            set => SetAndSync(_currentGameMode, (int)value);
        }

        public TeamMode CurrentTeamMode
        {
            get => (TeamMode)_currentTeamMode.ValueOrDefault;
            set => SetAndSync(_currentTeamMode, (int)value);
        }

        public List<int> ClaimedRewards => ClaimedRewardIds.ValueOrDefault ?? [];

        /// <summary>Always the first league: the game has no league progression.</summary>
        public LeagueConfig CurrentLeague => new() { League = 1 };

        /// <summary>The player's user id; -1 until the login.</summary>
        public int LocalUserId { get; private set; } = NotAuthorized;

        /// <summary>The user id as text; empty until the login.</summary>
        public string LocalUserIdString => LocalUserId == NotAuthorized ? "" : LocalUserId.ToString(CultureInfo.InvariantCulture);

        public string? ProfileFacebookId { get; private set; }

        public string? ProfileGoogleId { get; private set; }

        public string? ProfileAppleId { get; private set; }

        public bool IsGameMaster { get; private set; }

        /// <summary>True when the player has developer rights.</summary>
        public bool IsDevelopment { get; private set; }

        public bool IsRewardClaimed(int id) => ClaimedRewards.Contains(id);

        public bool IsTrophyClaimed(int level) =>
            level == 0 || level is > 0 and < 64 && (TrophyRoadClaimed.ValueOrDefault >> level & 1) != 0;

        public byte SelectedVehicleSkinIndex(VehicleConfig.Identifier vehicle) => (byte)StoredSettings.GetInt(SkinKey + vehicle);

        public void SetSelectedVehicleSkinIndex(VehicleConfig.Identifier vehicle, int index) =>
            StoredSettings.SetInt(SkinKey + vehicle, index);

        /// <summary>Resets the chosen skin to the default one when the player does not own it.</summary>
        public void ValidateSkin(VehicleConfig.Identifier vehicle)
        {
            if (vehicle != VehicleConfig.Identifier.Undefined && !Instance.Slots.IsSkinOwned(vehicle, SelectedVehicleSkinIndex(vehicle)))
                SetSelectedVehicleSkinIndex(vehicle, 0);
        }

        public void SetUserId(int id)
        {
            LocalUserId = id;
            LocalStorage.Model.UserId = LocalUserIdString;
            Log.Info("local profile :: current user id = " + id);
        }

        public void SetCredentialData(string? facebook, string? google, string? apple) =>
            (ProfileFacebookId, ProfileGoogleId, ProfileAppleId) = (facebook, google, apple);

        public void SetAccessData(bool isDeveloper, bool isGameMaster) => (IsDevelopment, IsGameMaster) = (isDeveloper, isGameMaster);
    }
}
