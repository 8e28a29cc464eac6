/*
 * Holds a lobby group's visibility, capacity and join settings, read-only through the interface
 * but settable on the class, where explicit JSON keys keep the format independent of property
 * names.
 */
using Newtonsoft.Json;

namespace Vek.Cloud.Rooms;

public interface IGroupConfig
{
    bool IsVisible { get; }

    bool IsOpen { get; }

    bool IsAutoJoin { get; }

    bool IsAutoMerge { get; }

    int MaxPlayers { get; }
}

/// <summary>Visibility and join rules of a lobby group.</summary>
public sealed class GroupConfig : IGroupConfig
{
    /// <summary>
    /// A key missing from the JSON leaves the initializer's value in place.
    /// </summary>
    [JsonProperty("is_visible")]
    public bool IsVisible { get; set; } = true;

    [JsonProperty("is_open")]
    public bool IsOpen { get; set; } = true;

    [JsonProperty("is_autojoin")]
    public bool IsAutoJoin { get; set; }

    [JsonProperty("is_automerge")]
    public bool IsAutoMerge { get; set; } = true;

    [JsonProperty("max_players")]
    public int MaxPlayers { get; set; } = CloudConfig.Room.MaxPlayersDefault;

    /// <summary>
    /// Returns a new instance per call, so changing one group's settings leaves others alone.
    /// </summary>
    public static GroupConfig Default() => new();

    public override string ToString() =>
        $"{{ visible = {IsVisible}, open = {IsOpen}, max players = {MaxPlayers}, automerge = {IsAutoMerge} }}";
}
