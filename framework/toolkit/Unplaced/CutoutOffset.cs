/*
 * Shifts the element left by the width of the first display cutout on each update, provided that
 * OnCreated has left a scaler in _canvasScaler.
 */
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Vek.Toolkit.Unplaced;

/// <summary>Offsets a UI element to avoid the display cutout.</summary>
public sealed class CutoutOffset : Component
{
    private CanvasScaler? _canvasScaler;
    private float _width;

    protected override void OnCreated()
    {
        _canvasScaler = Get<CanvasScaler>() ?? Transform.Root.Get<CanvasScaler>();
        // Any other screen match mode ends with the field null, which switches OnUpdate off.
        if (_canvasScaler == null || _canvasScaler.ScreenMatch == ScreenMatch.WidthOrHeight)
            return;

        Log.Error("not supported");
        _canvasScaler = null;
    }

    protected override void OnUpdate()
    {
        if (_canvasScaler == null)
            return;

        // Without cutouts the width is 0, so the element returns to zero offset.
        var width = DeviceInfo.Cutouts.Count > 0 ? DeviceInfo.Cutouts[0].width : 0;
        if (width != _width)
            Log.Info("x = " + width);

        _width = width;
        ((RectTransform)Transform).AnchoredPosition = new Vector2(-width, 0);
    }
}
