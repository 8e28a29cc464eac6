/*
 * Shows a full-width label on its own canvas and rewrites it every frame from the statistics and
 * owner managers. Create adds the component to a new scene object, OnCreated builds the label, and
 * OnUpdate refits it before setting its text. GetText only formats the line and needs no overlay.
 */
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Engine.Objects;
using Vek.Simulation.Client;
using Vek.Toolkit.Scenes;

namespace Vek.Toolkit.Battle;

/// <summary>Developer overlay with one line of connection and frame rate statistics.</summary>
public sealed class StatisticsOverlayWidget : SceneSingleton<StatisticsOverlayWidget>
{
    private const int GlyphsInLine = 80;

    private Text _label = null!; // set in OnCreated
    /// <summary>
    /// The screen width last laid out for; it starts at 0, so the first Configurate call sizes the
    /// label.
    /// </summary>
    private int _configuratedWidth;

    /// <summary>Creates the overlay if it doesn't exist. It persists across scene changes.</summary>
    public static void Create()
    {
        if (IsInstantiated)
            return;

        var screen = SceneObject.Create<RectTransform>("statistics"); // without a scaler its units are pixels
        screen.Add(new Canvas { Order = int.MaxValue });
        screen.Add<StatisticsOverlayWidget>();
    }

    public static string GetText()
    {
        var statistics = StatisticsManager.Instance;
        return $"[{(statistics.Connected ? '+' : '-')}][{statistics.EndPoint}][ID:{OwnerManager.Instance.HeroUserId()}]"
            + $"[P:{statistics.Ping}ms][FPS:{statistics.Fps}]";
    }

    protected override void OnCreated()
    {
        Object.SurviveSceneChange();
        _label = UIFactory.Label(Transform, "", Theme.Small, Color.White);
        _label.Font = Font.Black;
        _label.HasTags = false;
        (_label.Rect.AnchorMin, _label.Rect.AnchorMax, _label.Rect.Pivot) = (Vector2.Zero, Vector2.Right, new Vector2(0.5f, 0));
        Configurate();
    }

    protected override void OnUpdate()
    {
        Configurate();
        _label.Value = GetText();
    }

    private void Configurate()
    {
        if (_configuratedWidth == DeviceInfo.ScreenWidth)
            return;

        _configuratedWidth = DeviceInfo.ScreenWidth;
        // Integer division: a width of 1920 gives font size 24 and a label height of 48.
        _label.FontSize = _configuratedWidth / GlyphsInLine;
        // The anchors span the parent's width, so a zero x delta keeps the label equally wide.
        _label.Rect.SizeDelta = new Vector2(0, 2 * _label.FontSize);
    }
}
