using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Vehicles;
using Vek.Core.Events;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Effects;

/// <summary>Pulses a red vignette while the hero's vehicle is at low health.</summary>
public sealed class VignetteWidget : Component
{
    private const float MinHp = 0.3f;
    private const float FadeSeconds = 0.5f;
    private const float MinAlpha = 0.5f;

    public required CanvasGroup Container;

    private readonly EventObserver<HeroVehicleEvent> _heroObserver = new();
    private readonly EventObserver<RoundEvent> _roundObserver = new();
    private VehicleBehaviour? _hero;
    private bool _isArmed = true;
    private float _pulseSeconds;

    public bool ShowLowHealth =>
        _hero.Exists() && _hero.Character is { Health: > 0 } character && (float)character.Health / character.MaxHealth <= MinHp;

    protected override void OnEnabled()
    {
        _heroObserver.Subscribe(OnHeroVehicle);
        _roundObserver.Subscribe(OnRound);
    }

    protected override void OnDisabled()
    {
        _heroObserver.Unsubscribe();
        _roundObserver.Unsubscribe();
    }

    protected override void OnUpdate()
    {
        if (!_isArmed || !ShowLowHealth)
        {
            (Container.Alpha, _pulseSeconds) = (0f, 0f);
            return;
        }

        var triangle = 1f - Math.Abs(_pulseSeconds / FadeSeconds % 2f - 1f);
        Container.Alpha = float.Lerp(MinAlpha, 1f, triangle);
        _pulseSeconds += FrameTime.Delta;
    }

    private void OnHeroVehicle(HeroVehicleEvent e) => _hero = e.Status == HeroVehicleEvent.StatusType.Created ? e.Vehicle : null;

    private void OnRound(RoundEvent e) => _isArmed = e.RoundState <= RoundState.Battle;
}
