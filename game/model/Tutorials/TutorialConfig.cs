using Grimtread.Model.Battle;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Tutorials;

/// <summary>The predefined configuration of every player's first battle.</summary>
[Serializable]
[JsonType("tutorial_config")]
public sealed class TutorialConfig
{
    /// <summary>The battle. Its opponent with user id 0 is the placeholder for the player.</summary>
    [JsonProperty("battle_configuration")]
    public BattleConfiguration Configuration { get; set; } = new();
}

public sealed class TutorialConfigStorage : SyncSingleConfigStorage<TutorialConfig>;
