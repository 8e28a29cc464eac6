using Grimtread.Client.Hud.Controls;
using Grimtread.Client.UI;
using Vek.Engine.UI;

namespace Grimtread.Client.Tutorial.FirstBattle;

/// <summary>A gesture hint that, while bound, shows as long as its joystick is idle.</summary>
internal sealed class JoystickHint
{
    private readonly GestureHint _hint;
    private readonly Image? _coveredButton;
    private GestureHint.Gesture? _gesture;

    /// <param name="coveredButton">A button that is transparent while the hint shows in its place.</param>
    public JoystickHint(Joystick stick, GestureHint hint, Image? coveredButton = null)
    {
        (_hint, _coveredButton) = (hint, coveredButton);
        stick.OnToggleOn += Hide;
        stick.OnToggleOff += Show;
    }

    public void Bind(GestureHint.Gesture gesture, string? textKey = null)
    {
        _gesture = gesture;
        _hint.Label.Value = textKey == null ? "" : Localization.ForDevice(textKey);
        Show();
    }

    public void Unbind()
    {
        _gesture = null;
        Hide();
    }

    private void Show()
    {
        if (_gesture is not { } gesture)
            return;
        _hint.Show(gesture);
        _hint.Label.Object.SetActive(true);
        _coveredButton?.Alpha = 0f;
    }

    private void Hide()
    {
        _hint.Hide();
        _hint.Label.Object.SetActive(false);
        _coveredButton?.Alpha = 1f;
    }
}
