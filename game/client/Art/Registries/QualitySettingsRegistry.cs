using Vek.Engine.Drawing;
using Vek.Toolkit.Settings;

namespace Grimtread.Client.Art.Registries;

/// <summary>The rendering quality presets of the lobby and the battle.</summary>
[Settings("quality_settings_registry", "Resources/Registries")]
public sealed class QualitySettingsRegistry : SystemSettings<QualitySettingsRegistry>
{
    public RenderQuality Lobby { get; set; } = new(HasSmoothEdges: true);

    public RenderQuality Battle { get; set; } = new(HasSmoothEdges: true);
}

public sealed record RenderQuality(bool HasSmoothEdges)
{
    /// <summary>Applies the preset. The engine still turns edge smoothing off when the frame rate is too low.</summary>
    public void Use() => RenderSettings.HasSmoothEdges = HasSmoothEdges;
}
