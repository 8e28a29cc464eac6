using System.Globalization;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Vek.Engine.Animation;

/// <summary>Tweens of UI elements.</summary>
public static class UITweens
{
    public static Tween TweenAnchoredPosition(this RectTransform rect, Vector2 end, float seconds) =>
        ValueTween.To(rect, static r => r.AnchoredPosition, static (r, value) => r.AnchoredPosition = value, end, seconds);

    public static Tween TweenWidth(this RectTransform rect, float end, float seconds) =>
        ValueTween.To(rect, static r => r.Width, static (r, value) => r.Width = value, end, seconds);

    public static Tween TweenColor(this Graphic graphic, Color end, float seconds) =>
        ValueTween.To(graphic, static g => g.Color, static (g, value) => g.Color = value, end, seconds);

    /// <summary>Tweens the alpha without changing the colour.</summary>
    public static Tween TweenAlpha(this Graphic graphic, float end, float seconds) =>
        ValueTween.To(graphic, static g => g.Alpha, static (g, value) => g.Alpha = value, end, seconds);

    public static Tween TweenAlpha(this CanvasGroup group, float end, float seconds) =>
        ValueTween.To(group, static g => g.Alpha, static (g, value) => g.Alpha = value, end, seconds);

    public static Tween TweenFill(this Image image, float end, float seconds) =>
        ValueTween.To(image, static i => i.FillAmount, static (i, value) => i.FillAmount = value, end, seconds);

    public static Tween TweenValue(this Slider slider, float end, float seconds) =>
        ValueTween.To(slider, static s => s.Value, static (s, value) => s.Value = value, end, seconds);

    /// <summary>Counts a text from one integer to another, without group separators.</summary>
    /// <param name="format">A format string for the number, such as "+{0}".</param>
    public static Tween TweenCounter(this Text text, int start, int end, float seconds, string format = "{0}") =>
        new CounterTween(text, start, end, seconds, format);

    private sealed class CounterTween(Text text, int start, int end, float seconds, string format) : Tween(text, seconds)
    {
        private int? _shown;

        protected internal override (object Thing, object Value)? Written => (text, nameof(Text.Value));

        protected override void Begin()
        {
        }

        protected override void Apply(float progress)
        {
            var number = start + (int)Math.Round((end - (double)start) * progress);
            if (number == _shown)
                return;

            _shown = number;
            text.Value = string.Format(CultureInfo.InvariantCulture, format, number);
        }
    }
}
