/*
 * Moves the panel once, on creation, by half of the unsafe width but at most 2% of the screen
 * width; later changes of the safe area are not followed.
 */
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Shifts its panel sideways, into the screen's safe area.</summary>
public sealed class SetCanvasBounds : Component
{
    private const float MaxOffsetFactor = 0.02f;

    public Apply ApplyType;

    public enum Apply
    {
        MoveLeft = 0,
        MoveRight = 1,
    }

    protected override void OnCreated()
    {
        if (Object.InParents<CanvasScaler>() is not { } scaler)
        {
            Log.Error("Joystick cant find CanvasScaler on scene");
            return;
        }

        var unsafeWidth = DeviceInfo.ScreenWidth - DeviceInfo.SafeArea.width;
        // Dividing by the scaler's factor turns pixels into canvas units. With a 2400 pixel
        // screen, a 2200 pixel safe area and a factor of 2, min(100, 48) / 2 gives 24.
        var shift = Math.Min(unsafeWidth / 2f, MaxOffsetFactor * DeviceInfo.ScreenWidth) / scaler.Factor;
        ((RectTransform)Transform).AnchoredPosition += (ApplyType == Apply.MoveLeft ? Vector2.Left : Vector2.Right) * shift;
    }
}
