using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Objects;

namespace Vek.Engine.UI;

public enum ScreenMatch
{
    /// <summary>Blends the width ratio and the height ratio by <see cref="CanvasScaler.Match"/>.</summary>
    WidthOrHeight = 0,

    /// <summary>Scales so that the whole reference resolution fits on the screen.</summary>
    Expand = 1,

    /// <summary>Scales so that the reference resolution covers the whole screen.</summary>
    Shrink = 2
}

/// <summary>Computes a canvas's scale, in pixels per canvas unit, from the screen size.</summary>
public sealed class CanvasScaler : Component
{
    /// <summary>The resolution that the UI is designed for.</summary>
    public Vector2 ReferenceResolution { get; set; } = new(1920f, 1080f);

    public ScreenMatch ScreenMatch { get; set; }

    /// <summary>The screen dimension that the scale follows: 0 for the width, 1 for the height.</summary>
    public float Match { get; set; } = 0.5f;

    /// <summary>Pixels per canvas unit.</summary>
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

    /// <summary>Applies the scale now instead of in the next frame.</summary>
    public void Apply() => Get<Canvas>()?.FitScreen();
}
