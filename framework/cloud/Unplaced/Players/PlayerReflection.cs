using Newtonsoft.Json;
using Vek.Cloud.Messages;

namespace Vek.Cloud.Unplaced.Players;

/// <summary>The name and account ID of a player who may not be connected.</summary>
public sealed class PlayerReflection
{
    [JsonProperty("player_name")]
    public string Name { get; set; } = string.Empty;

    [JsonProperty("user_id")]
    public int UserId { get; set; }

    public void FillPlayerParam(PlayerParam param)
    {
        param.PlayerIdentifier.Value = 0;
        param.Name.Value = Name;
        param.UserId.Value = UserId;
    }
}
