using Newtonsoft.Json;

namespace Grimtread.Model.Accounts;

/// <summary>A summary of another profile, from which a player can recognise whether it is theirs.</summary>
public sealed class ProfileInfo
{
    [JsonProperty("user_id")]
    public int UserId { get; set; }

    [JsonProperty("user_name")]
    public string UserName { get; set; } = string.Empty;

    [JsonProperty("total_trophies")]
    public int TotalTrophies { get; set; }

    [JsonProperty("vehicles_count")]
    public int VehiclesCount { get; set; }
}
