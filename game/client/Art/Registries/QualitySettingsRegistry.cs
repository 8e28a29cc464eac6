using Vek.Engine.Drawing;
using Vek.Toolkit.Settings;

namespace Grimtread.Client.Art.Registries;

/// <summary>How well each part of the game is drawn.</summary>
[Settings("quality_settings_registry", "Resources/Registries")]
public sealed class QualitySettingsRegistry : SystemSettings<QualitySettingsRegistry>
{
    public RenderQuality Lobby { get; set; } = new(HasSmoothEdges: true);

    public RenderQuality Battle { get; set; } = new(HasSmoothEdges: true);
}

public sealed record RenderQuality(bool HasSmoothEdges)
{
    /// <summary>A machine too slow for it gives up what costs most by itself.</summary>
    public void Use() => RenderSettings.HasSmoothEdges = HasSmoothEdges;
}
