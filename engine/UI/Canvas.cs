using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Objects;

namespace Vek.Engine.UI;

/// <summary>
/// Renders the UI below it over the scene. A root canvas covers the screen and is scaled by its <see cref="CanvasScaler"/>. A nested canvas
/// is a part that can be hidden as a whole.
/// </summary>
public sealed class Canvas : Component
{
    private static readonly List<Canvas> Shown = [];

    private int _order;

    /// <summary>Sort order among root canvases: higher is drawn later and receives input first.</summary>
    public int Order
    {
        get => _order;
        set
        {
            _order = value;
            Sort();
        }
    }

    /// <summary>Whether unscaled, unrotated elements are snapped to whole pixels, which keeps edges crisp.</summary>
    public bool IsPixelPerfect { get; set; } = true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Pixels per canvas unit.</summary>
    public float ScaleFactor => Topmost.Rect.LocalScale.x;

    /// <summary>The root canvas that contains this one, or itself.</summary>
    public Canvas Topmost => Transform.Parent?.Object.InParents<Canvas>()?.Topmost ?? this;

    /// <summary>The enabled root canvases, in draw order.</summary>
    internal static List<Canvas> All => Shown;

    private bool IsTopmost => Transform.Parent == null || Topmost == this;

    /// <summary>Creates an object with a canvas and a scaler.</summary>
    public static Canvas Create(string name, int order = 0)
    {
        var holder = SceneObject.Create<RectTransform>(name);
        holder.Add<CanvasScaler>();
        return holder.Add(new Canvas { Order = order });
    }

    protected override void OnCreated() => Rect.IsCanvasOff = !IsEnabled;

    protected override void OnEnabled()
    {
        Rect.IsCanvasOff = false;
        if (!IsTopmost)
            return;

        FitScreen();
        Shown.Add(this);
        Sort();
    }

    protected override void OnDisabled()
    {
        Rect.IsCanvasOff = !IsEnabled;
        Shown.Remove(this);
    }

    /// <summary>Resizes all root canvases to the screen, whose size may have changed since the last frame.</summary>
    internal static void FitScreens()
    {
        foreach (var canvas in Shown)
            canvas.FitScreen();
    }

    internal void FitScreen()
    {
        var factor = Get<CanvasScaler>()?.Factor ?? 1f;
        if (factor <= 0f)
            return; // a minimised window has no size; the canvas keeps its own

        var screen = new Vector2(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        var middle = new Vector3(screen.x * 0.5f, screen.y * 0.5f, 0f);
        if (Rect.LocalPosition == middle && Rect.LocalScale.x == factor)
            return;

        Rect.LocalPosition = middle;
        Rect.LocalScale = new Vector3(factor, factor, factor);
        Rect.SizeDelta = screen / factor;
    }

    // Insertion sort, because List.Sort is not stable.
    private static void Sort()
    {
        for (var i = 1; i < Shown.Count; i++)
        {
            var canvas = Shown[i];
            var at = i;
            for (; at > 0 && Shown[at - 1]._order > canvas._order; at--)
                Shown[at] = Shown[at - 1];

            Shown[at] = canvas;
        }
    }
}
