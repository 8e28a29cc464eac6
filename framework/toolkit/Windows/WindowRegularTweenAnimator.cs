/*
 * Animates both directions from one setup: showing scales the parts from zero to full size and
 * fades the background in from clear, and hiding runs the same tweens back. The first Show
 * searches the children and stores the background's own colour. Hide only uses what that search
 * found, so before any Show it has nothing to animate and completes at once.
 */
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Engine.Objects;
using Vek.Engine.Routines;

namespace Vek.Toolkit.Windows;

/// <summary>
/// Fades the background in while the window and its elements scale up with a slight overshoot. Finds them among its direct children by the
/// names "window", "element" and "background".
/// </summary>
public sealed class WindowRegularTweenAnimator : TweenAnimator
{
    private const float Time = 0.35f;

    private readonly List<Transform> _elements = [];

    private Transform? _window;
    private Image? _backgroundImage;
    private Color _backgroundColor;
    /// <summary>
    /// Set by the first Show and never cleared, so the colour isn't read again from an image that
    /// Hide has faded to clear. Children added or renamed later are not picked up.
    /// </summary>
    private bool _isSetup;

    public override Task Show()
    {
        Setup();
        foreach (var part in Parts())
            part.LocalScale = Vector3.Zero;

        if (_backgroundImage != null)
            _backgroundImage.Color = Color.Clear;

        return Animate(1, _backgroundColor, Ease.OutBack);
    }

    public override Task Hide() => Animate(0, Color.Clear, Ease.InBack);

    private void Setup()
    {
        if (_isSetup)
            return;

        _isSetup = true;
        foreach (var child in Transform.Children)
        {
            // The three tests are independent, so a child may fill several roles. A later window
            // or background replaces an earlier one, while elements add up.
            var name = child.Object.Name.ToLowerInvariant();
            if (name.Contains("window"))
                _window = child;

            if (name.Contains("element"))
                _elements.Add(child);

            if (name.Contains("background") && child.Get<Image>() is { } image)
                (_backgroundImage, _backgroundColor) = (image, image.Color);
        }

        Log.Assert(_backgroundImage != null, Object.Name + " has no background named image");
        Log.Assert(_window != null, Object.Name + " has no window named object");
    }

    private IEnumerable<Transform> Parts() => _window == null ? _elements : _elements.Append(_window);

    private Task Animate(float scale, Color background, EaseFunction ease)
    {
        // Stays completed if there are no parts, so a caller that awaits it isn't held up.
        var last = Task.CompletedTask;
        foreach (var part in Parts())
            last = Step.Until(part.TweenScale(scale, Time).Ease(ease)); // the window is the last one

        if (_backgroundImage != null)
        {
            ValueTween.To(_backgroundImage, static image => image.Color, static (image, color) => image.Color = color, background, Time)
                .Ease(Ease.InOutSine);
        }

        return last;
    }
}
