/*
 * Defines the JSON record that LocalStorage loads into its Model and writes back on each Save.
 * Save compares the record member by member with the last one it knew and stores those that
 * differ, so one changed entry in a list rewrites that whole list. The smaller classes below are
 * the elements and the nested object of this record. They have no extension data, so unknown
 * members inside them are lost once the member that contains them is rewritten.
 */
using Grimtread.Model.Vehicles;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Grimtread.Client.Platform.Storage;

/// <summary>The device-side record behind <see cref="LocalStorage"/>. The JSON names and their order are a file format.</summary>
public sealed class LocalStorageModel
{
    [JsonProperty("last_lobby_server_host")]
    public string? LastLobbyServerHost { get; set; }

    /// <summary>
    /// SetPreferredLanguage casts to byte before storing, so only values from 0 to 255 survive; a
    /// record without this member reads as 0.
    /// </summary>
    [JsonProperty("preferred_language")]
    public int PreferredLanguage { get; set; }

    /// <summary>
    /// The spelling of this JSON name is part of the stored format. Under another name the stored
    /// value would land in NewerMembers and the region would read as 0.
    /// </summary>
    [JsonProperty("preffered_region")]
    public int PreferredRegion { get; set; }

    [JsonProperty("last_passport_timestamp")]
    public long LastPassportTimestamp { get; set; }

    [JsonProperty("last_passport_hash")]
    public string? LastPassportHash { get; set; }

    [JsonProperty("last_match_config")]
    public string? LastMatchConfig { get; set; }

    [JsonProperty("device_id")]
    public string? DeviceId { get; set; }

    [JsonProperty("user_id")]
    public string? UserId { get; set; }

    /// <summary>
    /// Adding to the list in place changes only memory until LocalStorage.Save is called. A stored
    /// null is ignored on loading, so the empty list remains.
    /// </summary>
    [JsonProperty("saved_analytics_events")]
    public List<int> SavedEvents { get; set; } = [];

    [JsonProperty("saved_notifications")]
    public List<LocalNotificationModel> SavedNotifications { get; set; } = [];

    [JsonProperty("saved_notifications_time")]
    public LocalNotificationTime LocalNotificationTime { get; set; } = new();

    /// <summary>The vehicles whose "new" mark the player has already seen.</summary>
    [JsonProperty("vehicles_lobby_notifications")]
    public List<VehicleConfig.Identifier> VehicleLobbyNotifications { get; set; } = [];

    [JsonProperty("scheduled_notifications")]
    public List<int> ScheduledNotifications { get; set; } = [];

    /// <summary>
    /// Shares its element type with BotFriends, so a change to PlayerLocalPredicate alters both
    /// stored lists.
    /// </summary>
    [JsonProperty("proposed_friend")]
    public List<PlayerLocalPredicate> ProposedFriends { get; set; } = [];

    [JsonProperty("bot_friend")]
    public List<PlayerLocalPredicate> BotFriends { get; set; } = [];

    [JsonProperty("friend_invitation_history")]
    public List<FriendInvitation> FriendInvitationHistory { get; set; } = [];

    /// <summary>
    /// ResetAuthorization overwrites this id together with the Google and Apple ids in a single
    /// Save.
    /// </summary>
    [JsonProperty("facebook_id")]
    public string? FacebookId { get; set; }

    [JsonProperty("google_id")]
    public string? GoogleId { get; set; }

    [JsonProperty("apple_id")]
    public string? AppleId { get; set; }

    /// <summary>
    /// Reads as 0 when no version has been stored.
    /// </summary>
    [JsonProperty("last_launched_version")]
    public int LastLaunchedVersion { get; set; }

    [JsonProperty("is_tutorial_completed")]
    public bool IsTutorialCompleted { get; set; }

    /// <summary>Members that a newer release has stored. They are written back unchanged.</summary>
    [JsonExtensionData]
    public Dictionary<string, JToken>? NewerMembers { get; set; }
}

public sealed class LocalNotificationModel
{
    [JsonProperty("type_hash")]
    public int Hash { get; set; }

    [JsonProperty("last_push_timestamp")]
    public long LastPushTimestamp { get; set; }

    /// <summary>
    /// Starts at 1, so a stored entry that lacks the counter counts as 1 rather than 0.
    /// </summary>
    [JsonProperty("counter")]
    public int Counter { get; set; } = 1;
}

/// <summary>
/// Members missing from the JSON keep their defaults: day 0, DateTime.MinValue and false.
/// </summary>
public sealed class LocalNotificationTime
{
    [JsonProperty("cur_day")]
    public int CurDay { get; set; }

    [JsonProperty("last_day_date")]
    public DateTime LastDate { get; set; }

    [JsonProperty("is_morning_now")]
    public bool IsMorningNow { get; set; }
}

/// <summary>The locally stored record of another player: a suggested friend or a bot friend.</summary>
public sealed class PlayerLocalPredicate
{
    /// <summary>
    /// A number here, whereas the player's own UserId in LocalStorageModel is a string.
    /// </summary>
    [JsonProperty("user_id")]
    public int UserId { get; set; }

    [JsonProperty("user_name")]
    public string? UserName { get; set; }

    [JsonProperty("last_trophies")]
    public int LastTrophies { get; set; }

    [JsonProperty("last_league")]
    public int LastLeague { get; set; }

    [JsonProperty("joint_victories")]
    public int JointVictories { get; set; }

    /// <summary>
    /// Can be 0, so check it before dividing JointVictories by it.
    /// </summary>
    [JsonProperty("joint_battles")]
    public int JointBattles { get; set; }

    /// <summary>When a bot friend expires, in global milliseconds.</summary>
    [JsonProperty("timestamp")]
    public long Timestamp { get; set; }
}

/// <summary>
/// An element of FriendInvitationHistory; the list itself doesn't prevent several entries for one
/// user.
/// </summary>
public sealed class FriendInvitation
{
    [JsonProperty("user_id")]
    public int UserId { get; set; }

    /// <summary>When the invitation was sent, in global milliseconds.</summary>
    [JsonProperty("timestamp")]
    public long Timestamp { get; set; }
}
