using System.Runtime.Serialization;
using Newtonsoft.Json;
using Vek.Core.Json;

namespace Grimtread.Model.Championships;

/// <summary>A participant in a player's championship: the player or a simulated opponent.</summary>
[Serializable]
[JsonType("participant")]
public sealed class Participant
{
    [JsonProperty("name")]
    public string? Name { get; set; }

    /// <summary>The user id; 0 for a simulated participant.</summary>
    [JsonProperty("user_id")]
    public int UserId { get; set; }

    [JsonProperty("status")]
    public Status CurrentStatus { get; set; }

    [JsonProperty("final_score")]
    public int FinalScore { get; set; }

    /// <summary>The rank, starting at 1.</summary>
    [JsonProperty("place")]
    public byte Place { get; set; }

    [JsonProperty("current_score")]
    public int CurrentScore { get; set; }

    [JsonIgnore]
    public bool IsBot => UserId == 0;

    [JsonConverter(typeof(EnumNameConverter))]
    public enum Status
    {
        [EnumMember(Value = "attendee")]
        Attendee = 0,

        [EnumMember(Value = "winner")]
        Winner = 1,

        [EnumMember(Value = "champion")]
        Champion = 2,
    }
}
