using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Objects;

namespace Vek.Engine.UI;

public enum ScreenMatch
{
    /// <summary>Between the ratios of the widths and of the heights, as <see cref="CanvasScaler.Match"/> says.</summary>
    WidthOrHeight = 0,

    /// <summary>The whole reference rectangle is on the screen.</summary>
    Expand = 1,

    /// <summary>The reference rectangle covers the whole screen.</summary>
    Shrink = 2
}

/// <summary>Tells how many pixels a canvas unit has on this screen.</summary>
public sealed class CanvasScaler : Component
{
    /// <summary>The screen for which the interface is laid out.</summary>
    public Vector2 ReferenceResolution { get; set; } = new(1920f, 1080f);

    public ScreenMatch ScreenMatch { get; set; }

    /// <summary>0 follows the width of the screen, 1 its height.</summary>
    public float Match { get; set; } = 0.5f;

    /// <summary>Pixels in a canvas unit.</summary>
    public float Factor
    {
        get
        {
            var width = DeviceInfo.ScreenWidth / ReferenceResolution.x;
            var height = DeviceInfo.ScreenHeight / ReferenceResolution.y;
            return ScreenMatch switch
            {
                ScreenMatch.Expand => Math.Min(width, height),
                ScreenMatch.Shrink => Math.Max(width, height),
                _ => (1f - Match) * width + Match * height
            };
        }
    }

    /// <summary>The scaler of the canvas takes effect at once instead of at the next frame.</summary>
    public void Apply() => Get<Canvas>()?.FitScreen();
}
