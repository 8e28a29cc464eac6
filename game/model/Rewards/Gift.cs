using Vek.Core.Json;

namespace Grimtread.Model.Rewards;

public enum GiftType : byte
{
    /// <summary>A gift for one player.</summary>
    Private = 0,

    /// <summary>A gift for all players.</summary>
    Global = 1,
}

/// <summary>A gift from the game's operators.</summary>
[Serializable]
[JsonType("gift")]
public sealed class Gift
{
    public string GiftToken { get; set; } = string.Empty;

    public long CreatedTime { get; set; }

    public GiftType Type { get; set; }

    /// <summary>Localization key of the title.</summary>
    public string TitleKey { get; set; } = string.Empty;

    public string DescriptionKey { get; set; } = string.Empty;

    public Reward? Reward { get; set; }

    /// <summary>The gift's contents, which the player receives as the reward.</summary>
    public Box? Box { get; set; }
}
