/*
 * Keeps the ability button in step with the battle's ability controller. Each late update compares
 * the controller's charge and readiness with what is shown, and calls ShowCharge or ShowReady only
 * on a difference. Fill takes a new charge at once, while Glow is tweened towards it when the
 * charge grows. A round state past Battle switches the whole object off.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Audio;
using Grimtread.Model.Rules;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Numbers;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Sound;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Shows the ability's charge on its button, and enables the ability joystick while the ability is ready.</summary>
[CallbackOrder(HudOrder.AbilityIndicator)]
public sealed class AbilityIndicator : Component
{
    private const float GlowSeconds = 0.45f;

    public required Joystick Joystick;
    public required SceneObject ChargingLook;
    public required SceneObject ReadyHint;
    public required Image Fill;

    /// <summary>The glow that trails the fill while the charge grows.</summary>
    public required Image Glow;

    public required RectTransform IgnoreTouchArea;
    public required AudioSource Sound;

    private readonly EventObserver<RoundEvent> _roundObserver = new();
    private Tween? _glowTween;
    private bool _isReady;

    protected override void OnCreated()
    {
        IgnoreTouchArea.Size = Vector2.One * GameConfigStorage.ConfigModel.UserInterface.AbilityIndicatorIgnoringWidgetSize;
        Joystick.OnToggleOn += () => ReadyHint.SetActive(false);
        // After the stick is let go the hint returns only if the ability is still ready.
        Joystick.OnToggleOff += () => ReadyHint.SetActive(_isReady);
        _roundObserver.Subscribe(OnRound);
    }

    protected override void OnEnabled()
    {
        Fill.FillAmount = Glow.FillAmount = 0f;
        ShowReady(false);
    }

    protected override void OnDestroyed() => _roundObserver.Unsubscribe();

    protected override void OnLateUpdate()
    {
        if (Joystick.Battle?.AbilityController is not { } ability)
            return;

        // Tiny float differences are ignored, as each call to ShowCharge can restart the tween and
        // the sound.
        if (!ability.AbilityLoadFactor.IsApproximatelyEqual(Fill.FillAmount))
            ShowCharge(ability.AbilityLoadFactor);

        if (ability.CanUseAbility == _isReady)
            return;

        ShowReady(ability.CanUseAbility);
        if (_isReady)
            Sound.Play(Sounds.Clips.CheckPoint);
    }

    private void ShowCharge(float charge)
    {
        Fill.FillAmount = charge;
        // A tween still running would go on writing its old target. If the charge falls, say from
        // 0.8 to 0, the glow drops with it at once and silently.
        _glowTween?.Kill();
        if (charge <= Glow.FillAmount)
        {
            Glow.FillAmount = charge;
            return;
        }

        Sound.Play(Sounds.Clips.TrophyTicketPump);
        // InOutBack swings below 0 and above 1, so it is clamped to keep the glow between its
        // start and the new charge.
        _glowTween = Glow.TweenFill(charge, GlowSeconds).Ease(static t => Math.Clamp(Ease.InOutBack(t), 0f, 1f));
    }

    private void ShowReady(bool isReady)
    {
        _isReady = isReady;
        Joystick.Object.SetActive(isReady);
        ChargingLook.SetActive(!isReady);
        ReadyHint.SetActive(isReady);
    }

    private void OnRound(RoundEvent e)
    {
        if (e.RoundState > RoundState.Battle)
            Object.SetActive(false);
    }
}
