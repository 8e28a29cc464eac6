using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Session.Statistics;
using Vek.Core.Events;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Simulation.Characters;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Status;

/// <summary>Shows a warning sign when the connection has been bad in several frames of a short check window.</summary>
[Window(WindowItemType.Widget)]
public sealed class ConnectionQualityWidget : HudWindow
{
    private const float ShowSeconds = 1.2f;
    private const int CheckPeriodFrames = 10;
    private const int MinAlerts = 3;
    private const int MaxDelayMilliseconds = 300;

    public required SceneObject Sign;

    private readonly EventObserver<HeroVehicleEvent> _heroObserver = new();
    private readonly EventObserver<BadConnectionEvent> _badConnectionObserver = new();
    private Character? _heroCharacter;
    private float _showTimer;
    private int _checkCounter;
    private int _alertCounter;

    public override void OnShow(IWindowArgs? args)
    {
        _heroObserver.Subscribe(OnHeroVehicle);
        _badConnectionObserver.Subscribe(OnBadConnection);
        _heroCharacter = BattleVehicles.FindHero()?.Character;
    }

    public override void OnHide()
    {
        _heroObserver.Unsubscribe();
        _badConnectionObserver.Unsubscribe();
        _heroCharacter = null;
    }

    public void ShowBadInternetAlert() => _showTimer = ShowSeconds;

    protected override void OnUpdate()
    {
        if (Battle.RoundState != RoundState.Battle)
            return;

        if (_heroCharacter is { Trust: false } || NetworkStatsManager.Instance.Delay5 > MaxDelayMilliseconds)
            _alertCounter++;

        if (++_checkCounter > CheckPeriodFrames)
        {
            if (_alertCounter >= MinAlerts)
                ShowBadInternetAlert();

            (_checkCounter, _alertCounter) = (0, 0);
        }

        _showTimer -= FrameTime.Delta;
        Sign.SetActive(_showTimer > 0f);
    }

    private void OnHeroVehicle(HeroVehicleEvent e) =>
        _heroCharacter = e.Status == HeroVehicleEvent.StatusType.Created ? e.Vehicle.Character : null;

    private void OnBadConnection(BadConnectionEvent e) => _alertCounter++;
}
