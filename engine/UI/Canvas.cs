using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Objects;

namespace Vek.Engine.UI;

/// <summary>
/// Shows the rectangles below it over the scene. A topmost canvas covers the screen; its units are scaled by the
/// <see cref="CanvasScaler"/> beside it. A canvas below another one is a part that can be switched off as a whole.
/// </summary>
public sealed class Canvas : Component
{
    private static readonly List<Canvas> Shown = [];

    private int _order;

    /// <summary>Among the topmost canvases: higher is drawn later and touched first.</summary>
    public int Order
    {
        get => _order;
        set
        {
            _order = value;
            Sort();
        }
    }

    /// <summary>What rests is set on whole pixels, which keeps edges crisp.</summary>
    public bool IsPixelPerfect { get; set; } = true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Pixels in a canvas unit.</summary>
    public float ScaleFactor => Topmost.Rect.LocalScale.x;

    /// <summary>The canvas on the screen that this one is a part of, or itself.</summary>
    public Canvas Topmost => Transform.Parent?.Object.InParents<Canvas>()?.Topmost ?? this;

    /// <summary>The topmost canvases that are on, in drawing order.</summary>
    internal static List<Canvas> All => Shown;

    private bool IsTopmost => Transform.Parent == null || Topmost == this;

    /// <summary>A new object with a canvas and its scaler.</summary>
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

    /// <summary>Gives all canvases the size of the screen, which may have changed since the last frame.</summary>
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

    // Not List.Sort: canvases of the same order stay in the order in which they came.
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
