using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Controls;

/// <summary>The image of a joystick at rest; it fades out while the joystick is held.</summary>
public sealed class JoystickDummy : Component
{
    public required Joystick Joystick;
    public required CanvasGroup Look;

    protected override void OnCreated()
    {
        Joystick.OnToggleOn += FadeOut;
        Joystick.OnToggleOff += FadeIn;
    }

    private void FadeOut() => Look.TweenAlpha(0f, 0.15f);

    private void FadeIn()
    {
        Look.TweenAlpha(1f, 0.2f);
        Look.Transform.LocalScale = Vector3.One * 0.9f;
        Look.Transform.TweenScale(1f, 0.2f).Ease(Ease.InSine);
    }
}
