using System.ComponentModel;

namespace Vek.Core.Identifiers;

/// <summary>The kind of machine that a player plays on; one byte in messages.</summary>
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
    /// <summary>What this build runs on.</summary>
    public const PlatformType Type = PlatformType.Standalone;
}
