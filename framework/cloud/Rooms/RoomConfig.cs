using Newtonsoft.Json;

namespace Vek.Cloud.Rooms;

public interface IRoomConfig
{
    bool IsVisible { get; }

    bool IsOpen { get; }

    int MaxPlayers { get; }

    /// <summary>When true, a passport maps to a single room: no second room is created if it is full.</summary>
    bool Unique { get; }
}

/// <summary>Visibility and join rules of a battle room.</summary>
public sealed class RoomConfig : IRoomConfig
{
    [JsonProperty("is_visible")]
    public bool IsVisible { get; set; } = true;

    [JsonProperty("is_open")]
    public bool IsOpen { get; set; } = true;

    [JsonProperty("max_players")]
    public int MaxPlayers { get; set; } = CloudConfig.Room.MaxPlayersDefault;

    [JsonProperty("unique")]
    public bool Unique { get; set; } = true;

    public static RoomConfig Default() => new();

    public override string ToString() =>
        $"{{ visible = {IsVisible}, open = {IsOpen}, max players = {MaxPlayers}, unique = {Unique} }}";
}

public static class RoomConfigComparator
{
    /// <summary>Checks whether two configs differ in a changeable setting. Ignores <see cref="IRoomConfig.Unique"/>.</summary>
    public static bool IsDiffer(IRoomConfig origin, IRoomConfig candidate) =>
        origin.IsOpen != candidate.IsOpen || origin.IsVisible != candidate.IsVisible || origin.MaxPlayers != candidate.MaxPlayers;
}
