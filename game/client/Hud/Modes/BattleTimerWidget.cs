using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Model;
using Vek.Core.Events;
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

    private readonly EventObserver<BattleCreatedEvent> _battleObserver = new();
    private BattleSession? _battle;
    private int? _countdownValue;
    private Vector2 _countdownPosition;

    protected override void OnCreated()
    {
        _countdownPosition = LabelCountdown.Rect.AnchoredPosition;
        _battleObserver.Subscribe(OnBattleCreated);
    }

    protected override void OnDestroyed() => _battleObserver.Unsubscribe();

    protected override void OnUpdate()
    {
        // The round's time ends neither the first battle, which has a shorter limit of its own, nor a wave battle.
        if (_battle is not { RoundState: RoundState.Battle, GameMode: not GameMode.Tutorial } battle || battle.GameMode.IsWaveMode())
        {
            Time.Object.SetActive(false);
            ShowCountdown(null);
            return;
        }

        var timer = battle.RoundTimerController;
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

    private void OnBattleCreated(BattleCreatedEvent e) => _battle = e.Battle;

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
