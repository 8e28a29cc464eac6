using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

public enum GiftType : byte
{
    /// <summary>For one player.</summary>
    Private = 0,

    /// <summary>For everybody.</summary>
    Global = 1,
}

/// <summary>A present from the makers of the game.</summary>
[Serializable]
[JsonType("gift")]
public sealed class Gift
{
    public string GiftToken { get; set; } = string.Empty;

    public long CreatedTime { get; set; }

    public GiftType Type { get; set; }

    /// <summary>Keys of texts.</summary>
    public string TitleKey { get; set; } = string.Empty;

    public string DescriptionKey { get; set; } = string.Empty;

    public Reward? Reward { get; set; }

    /// <summary>What is in it. The player gets it as the reward.</summary>
    public Box? Box { get; set; }
}
