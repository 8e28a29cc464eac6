using Grimtread.Model.Battle;
using Newtonsoft.Json;
using Vek.Core.Configuration;
using Vek.Core.Json;

namespace Grimtread.Model.Tutorials;

/// <summary>The first battle of every player, prepared down to its last shot.</summary>
[Serializable]
[JsonType("tutorial_config")]
public sealed class TutorialConfig
{
    /// <summary>One opponent has the user id 0: the place of the player.</summary>
    [JsonProperty("battle_configuration")]
    public BattleConfiguration Configuration { get; set; } = new();
}

public sealed class TutorialConfigStorage : SyncSingleConfigStorage<TutorialConfig>;
