using Newtonsoft.Json;

namespace Vek.Cloud.Rooms;

public interface IRoomConfig
{
    bool IsVisible { get; }

    bool IsOpen { get; }

    int MaxPlayers { get; }

    /// <summary>There is one room for a passport, however many players bring it.</summary>
    bool Unique { get; }
}

/// <summary>Who may enter a battle room.</summary>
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
    /// <summary>Whether something differs that can still change; <see cref="IRoomConfig.Unique"/> can't.</summary>
    public static bool IsDiffer(IRoomConfig origin, IRoomConfig candidate) =>
        origin.IsOpen != candidate.IsOpen || origin.IsVisible != candidate.IsVisible || origin.MaxPlayers != candidate.MaxPlayers;
}
