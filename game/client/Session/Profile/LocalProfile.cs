using Grimtread.Client.Platform.Storage;
using Grimtread.Model.Accounts;
using Vek.Cloud.Client.Inventory;
using Vek.Core.Registry;
using Vek.Core.Time;

namespace Grimtread.Client.Session.Profile;

/// <summary>A typed view of the player's server inventory. Setting a value sends the inventory to the server.</summary>
public sealed partial class LocalProfile : BaseManager<LocalProfile>
{
    public UserData User { get; } = new();

    public CurrencyData Currency { get; } = new();

    public TutorialData Tutorial { get; } = new();

    public SlotsData Slots { get; } = new();

    public AnalyticsData Analytic { get; } = new();

    public StatisticsData Statistics { get; } = new();

    public EmojiData Emoji { get; } = new();

    private static InventoryItem<T> Item<T>(short code) => InventoryManager.Instance.GetInventoryItem<T>(code);

    private static void SetAndSync<T>(InventoryItem<T> item, T value)
    {
        item.Value = value;
        Sync();
    }

    // Between two servers there is no peer to send to.
    private static void Sync()
    {
        if (Vek.Network.Client.NetworkEngine.Instance.IsConnected())
            InventoryManager.Instance.Sync();
    }

    public sealed class CurrencyData
    {
        /// <summary>The hard currency.</summary>
        public InventoryItem<int> Primary { get; } = Item<int>(InventoryCode.Currency.Primary);

        /// <summary>The soft currency: gold.</summary>
        public InventoryItem<int> Secondary { get; } = Item<int>(InventoryCode.Currency.Secondary);

        public InventoryItem<int> Ticket { get; } = Item<int>(InventoryCode.Currency.Ticket);

        public InventoryItem<int> PrimaryToken { get; } = Item<int>(InventoryCode.Currency.PrimaryToken);

        public InventoryItem<int> SecondaryToken { get; } = Item<int>(InventoryCode.Currency.SecondaryToken);
    }

    public sealed class StatisticsData
    {
        private const int NotReceived = -1;

        public StatisticsData() => TotalBattlesPlayed.Value = NotReceived;

        /// <summary>The server's battle count; -1 until it has been received.</summary>
        public InventoryItem<int> TotalBattlesPlayed { get; } = Item<int>(InventoryCode.Statistics.TotalBattlesPlayed);

        public InventoryItem<long> RegistrationTimestamp { get; } = Item<long>(InventoryCode.Statistics.RegistrationTimestamp);

        public bool IsTotalBattlesPlayedValid => TotalBattlesPlayed.Value != NotReceived;

        /// <inheritdoc cref="InternalLocalProfile.ComparativeTotalBattlesPlayed"/>
        public int ComparativeTotalBattlesPlayed => InternalLocalProfile.ComparativeTotalBattlesPlayed;

        /// <summary>Milliseconds since the account was created.</summary>
        public long TimeSinceRegistration => TimeInfo.GlobalTimestamp - RegistrationTimestamp.Value;
    }

    public sealed class EmojiData
    {
        public InventoryItem<List<int>> UserEmojis { get; } = Item<List<int>>(InventoryCode.EmojisCode.UserEmojis);

        public InventoryItem<List<int>> UserActiveEmojis { get; } = Item<List<int>>(InventoryCode.EmojisCode.UserActiveEmojis);
    }

    /// <summary>The analytics events that are reported once for each player, remembered on the server and on this device.</summary>
    public sealed class AnalyticsData
    {
        private readonly InventoryItem<List<int>> _completedEvents = Item<List<int>>(InventoryCode.Analytics.CompletedEvents);

        public bool IsEventCompleted(int id) => _completedEvents.ValueOrDefault?.Contains(id) == true;

        /// <summary>Merges the server's list and the device's list into both.</summary>
        public void SyncEvents()
        {
            if (_completedEvents.ValueOrDefault is not { } completed)
                return;

            var union = completed.Union(LocalStorage.SavedAnalyticsEvents).ToList();
            if (union.Count > completed.Count)
                _completedEvents.Value = union;

            if (union.Count > LocalStorage.SavedAnalyticsEvents.Count)
                LocalStorage.SavedAnalyticsEvents = [.. union];
        }

        /// <summary>Marks the event as completed. False when it already is, or when the server's list has not been received.</summary>
        public bool TrySaveCompletedEvent(int id)
        {
            SyncEvents();
            if (_completedEvents.ValueOrDefault is not { } completed || completed.Contains(id))
                return false;

            completed.Add(id);
            LocalStorage.SavedAnalyticsEvents.Add(id);
            LocalStorage.Save();
            Sync();
            return true;
        }
    }
}
