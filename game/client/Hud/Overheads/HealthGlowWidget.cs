/*
 * Keeps one shared progress value and derives each streak's position and visible part from it in
 * every late update.
 */
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>Moves evenly spaced streaks of light along a health bar, clipping them at its ends.</summary>
public sealed class HealthGlowWidget : Component
{
    public required Image[] Streaks;
    public float StartX;
    public float FinishX;
    public float RunSeconds = 0.9f;

    private float _progress;

    protected override void OnEnabled() => _progress = 0f;

    protected override void OnLateUpdate()
    {
        var length = FinishX - StartX;
        for (var i = 0; i < Streaks.Length; i++)
        {
            var streak = Streaks[i];
            // The remainder wraps a streak back to the start. With four streaks and progress 0.9,
            // the second is at 1.15 % 1 = 0.15 of the length.
            var distance = (_progress + (float)i / Streaks.Length) % 1f * length;
            streak.Transform.LocalPosition = new Vector3(StartX + distance, 0f, 0f);
            streak.FillsFromRight = distance < length / 2f;
            // The nearer end sets the fill: 5 units from it, a streak 20 wide shows a quarter.
            streak.FillAmount = Math.Min(Math.Min(distance, length - distance) / streak.Rect.Width, 1f);
        }

        _progress += FrameTime.Delta / RunSeconds;
    }
}
