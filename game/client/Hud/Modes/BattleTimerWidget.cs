using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Sound;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Modes;

/// <summary>Shows the round's time, and a big countdown in its last seconds or while the server has set one.</summary>
public sealed class BattleTimerWidget : Component
{
    private const int CountdownStart = 10;
    private const float BelowClock = 90f;

    public required ClockLabel Time;
    public required Text LabelCountdown;
    public required AudioSource Sound;

    private int? _countdownValue;
    private Vector2 _countdownPosition;

    protected override void OnCreated() => _countdownPosition = LabelCountdown.Rect.AnchoredPosition;

    protected override void OnUpdate()
    {
        var battle = BattleLifecycle.Instance;

        // The round's time ends neither the first battle, which has a shorter limit of its own, nor a wave battle.
        var isTimed = battle.GameMode != GameMode.Tutorial && !battle.GameMode.IsWaveMode();
        if (battle.RoundState != RoundState.Battle || !isTimed || battle.RoundTimerController is not { } timer)
        {
            Time.Object.SetActive(false);
            ShowCountdown(null);
            return;
        }

        var seconds = (int)MathF.Ceiling(timer.RoundTimeLeft);
        Time.Object.SetActive(seconds > CountdownStart);
        if (seconds > CountdownStart)
            Time.Show(seconds);

        // The countdown takes the clock's place, and moves below it while both show.
        LabelCountdown.Rect.AnchoredPosition = _countdownPosition + (Time.Object.IsActive ? Vector2.Down * BelowClock : Vector2.Zero);
        if (timer.HasCountdownTime)
            ShowCountdown((int)MathF.Ceiling(timer.CountdownTimeLeft));
        else
            ShowCountdown(seconds is >= 0 and <= CountdownStart ? seconds : null);
    }

    private void ShowCountdown(int? value)
    {
        if (value == _countdownValue)
            return;

        _countdownValue = value;
        LabelCountdown.Object.SetActive(value != null);
        if (value == null)
            return;

        LabelCountdown.Value = HudText.Number(value.Value);
        LabelCountdown.Stamp();
        Sound.Play(Sounds.Clips.TimerTick);
    }
}
