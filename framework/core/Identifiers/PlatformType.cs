using System.ComponentModel;

namespace Vek.Core.Identifiers;

/// <summary>The player's platform. Serialized as one byte.</summary>
public enum PlatformType : byte
{
    [Description("undefined")]
    Undefined = 0,

    [Description("android")]
    Android = 1,

    [Description("ios")]
    iOS = 2,

    [Description("steam")]
    Standalone = 3,

    [Description("web")]
    WebGL = 5,

    [Description("console")]
    Console = 6,
}

public static class Platform
{
    /// <summary>The platform of this build.</summary>
    public const PlatformType Type = PlatformType.Standalone;
}
