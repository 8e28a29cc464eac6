/*
 * Setup stores the kill goal and draws zero, and SetProgress then takes both teams' scores as
 * often as the caller likes. Setup has to come first, because Draw divides by the goal.
 */
using Grimtread.Client.Hud.Effects;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Modes;

/// <summary>One team's kill bar. It pulses on a kill and blinks while the team leads.</summary>
public sealed class TeamDeathMatchProgressWidget : Component
{
    private const float BlinkSeconds = 0.8f;
    private const float MinAlpha = 0.3f;

    public required Text LabelScore;
    public required Image Fill;

    private Tween? _blink;
    private int _maxCount;
    private int _progress;

    public void Setup(int maxCount)
    {
        _maxCount = maxCount;
        Draw(0);
    }

    public void SetProgress(int progress, int oppositeProgress)
    {
        // This compares with the last drawn score, so it must run before Draw replaces it. A
        // falling score redraws without a pulse.
        if (progress > _progress)
            Transform.Pulse(1.1f, 0.3f);

        if (progress != _progress)
            Draw(progress);

        // A tie is no lead: at 5 to 5 the blink stops. While the lead lasts, the running loop is
        // kept instead of restarting on each call.
        if (progress > oppositeProgress)
        {
            _blink ??= new Sequence(this).Append(Fill.TweenAlpha(MinAlpha, BlinkSeconds)).Append(Fill.TweenAlpha(1f, BlinkSeconds)).Loop();
            return;
        }

        _blink?.Kill();
        (_blink, Fill.Alpha) = (null, 1f);
    }

    private void Draw(int progress)
    {
        _progress = progress;
        LabelScore.Value = $"{progress}/{_maxCount}";
        Fill.FillAmount = (float)progress / _maxCount;
    }
}
