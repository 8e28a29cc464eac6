/*
 * Setup binds the HUD to a vehicle and resets its visuals. From then on each late update polls the
 * vehicle for ammo, reload progress and visibility, while events trigger the empty-magazine shake
 * and the health pulse. OnDisabled drops the vehicle, so the polling stays idle until the next
 * Setup. The magazine's resting position is read once in OnCreated, and each shake is an offset
 * from it.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Shooting;
using Grimtread.Model.Rules;
using System.Collections;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>The HUD of the hero's vehicle: adds the magazine, the spawn pointer, the invisibility marker and reactions to hits.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class HeroHudWidget : PlayerHudWidget
{
    private const int NoAmmoShakeCount = 2;
    private const float NoAmmoLegSeconds = 0.07f;
    private const float NoAmmoAmplitude = 8f;

    private static readonly Color FaintError = new(1f, 0f, 0f, 0.2f);
    private static readonly Color StrongError = new(1f, 0f, 0f, 0.9f);

    /// <summary>
    /// These fields aren't required members, so the compiler doesn't check that they are set.
    /// Whatever builds the widget must fill them, AmmoBar before OnCreated reads it.
    /// </summary>
    public ShakeWidgetEffect Shake = null!;
    public LoopingPulse HealthPulse = null!;
    public RectTransform AmmoBar = null!;
    public RectTransform[] AmmoSeparators = null!;
    public Image AmmoFill = null!;

    /// <summary>The glow behind the magazine's fill. It extends into the next shot in proportion to the reload progress.</summary>
    public Image AmmoGlow = null!;

    public Image AmmoError = null!;
    public SceneObject InvisibleMarker = null!;
    public SceneObject PlayerPointer = null!;

    private readonly EventObserver<HeroCantShotEvent> _cantShotObserver = new();
    private readonly EventObserver<CollectingStatusEvent> _collectingObserver = new();
    private VehicleBehaviour? _vehicle;
    private Routine? _noAmmoShake;
    private Vector2 _ammoBarPosition;
    private float _pointerSecondsLeft;

    public override void Setup(StandardCharacterBehaviour behaviour)
    {
        base.Setup(behaviour);
        // The cast throws for a character that isn't a vehicle.
        _vehicle = (VehicleBehaviour)behaviour;
        // A shake that was cut short would leave the bar off centre and the red overlay on, so
        // both are put back here.
        AmmoError.Object.SetActive(false);
        AmmoBar.AnchoredPosition = _ammoBarPosition;
        HealthPulse.IsPulsing = false;
        ConfigurateAmmoSeparators(_vehicle.Shooting.MaxAmmoCount);
        ConfiguratePlayerPointer(GameConfigStorage.ConfigModel.Gameplay.PlayerPointerShowTime);
    }

    public void ConfigurateAmmoSeparators(int count)
    {
        // A count outside the range is logged and leaves the previous separators as they were.
        if (count < 1 || count > AmmoSeparators.Length)
        {
            Log.Error($"ammo count cannot be less than 1 or bigger than {AmmoSeparators.Length}");
            return;
        }

        // A magazine of n shots needs n - 1 separators. With 4 shots and a fill 120 wide, the
        // first three stand at 30, 60 and 90, and the rest are hidden.
        for (var i = 0; i < AmmoSeparators.Length; i++)
        {
            AmmoSeparators[i].Object.SetActive(i + 1 < count);
            AmmoSeparators[i].AnchoredPosition = new Vector2(AmmoFill.Rect.Width * (i + 1) / count, 0f);
        }
    }

    /// <summary>
    /// Restarts the display time; the countdown itself runs in OnLateUpdate.
    /// </summary>
    public void ConfiguratePlayerPointer(float seconds)
    {
        _pointerSecondsLeft = seconds;
        PlayerPointer.SetActive(true);
    }

    public void OnDamage() => Shake.Animate();

    protected override void OnCreated() => _ammoBarPosition = AmmoBar.AnchoredPosition;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        InvisibleMarker.SetActive(false);
        _cantShotObserver.Subscribe(OnHeroCantShot);
        _collectingObserver.Subscribe(OnCollectingStatus);
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        _vehicle = null;
        _cantShotObserver.Unsubscribe();
        _collectingObserver.Unsubscribe();
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        // There is no vehicle before Setup or after OnDisabled.
        if (_vehicle == null)
            return;

        var shooting = _vehicle.Shooting;
        // The cast prevents integer division, which would show any partly filled magazine as
        // empty.
        AmmoFill.FillAmount = (float)shooting.LoadedAmmoCount / shooting.MaxAmmoCount;
        // With 2 of 4 shots loaded and the next one half reloaded, the fill is at 0.5 and the glow
        // at 0.5 + 0.5 / 4 = 0.625.
        AmmoGlow.FillAmount = AmmoFill.FillAmount + shooting.AmmoReloadProgress / shooting.MaxAmmoCount;
        InvisibleMarker.SetActive(!_vehicle.IsVisible);
        // Checked before the time is reduced, so the pointer still shows in the update in which
        // its time runs out.
        PlayerPointer.SetActive(_pointerSecondsLeft > 0f);
        _pointerSecondsLeft -= FrameTime.Delta;
    }

    // An empty automatic gun raises this every fixed step, so a running shake is left to finish.
    private void OnHeroCantShot(HeroCantShotEvent e)
    {
        // The pattern matches when no shake was ever started as well as when the last one is done.
        if (e.Reason == HeroCantShotEvent.ReasonType.NoAmmo && _noAmmoShake is not { IsDone: false })
            _noAmmoShake = StartRoutine(ShakeEmptyMagazine());
    }

    private IEnumerator ShakeEmptyMagazine()
    {
        AmmoError.Object.SetActive(true);
        // The swing's side value drives both the offset and the colour. At -1 the bar is 8 units
        // to the left and the red is strong, at 1 it is 8 to the right and faint, and at 0 the
        // alpha is halfway, 0.55.
        yield return Motion.Swing(NoAmmoShakeCount, NoAmmoLegSeconds, Ease.Linear, side =>
        {
            AmmoBar.AnchoredPosition = _ammoBarPosition + Vector2.Right * (side * NoAmmoAmplitude);
            AmmoError.Color = Color.Lerp(StrongError, FaintError, (side + 1f) / 2f);
        });
        AmmoError.Object.SetActive(false);
    }

    private void OnCollectingStatus(CollectingStatusEvent e)
    {
        var character = e.Character.Character;
        // Pulses from the moment the hero enters a health item with full health; any other status,
        // or missing health, stops it. Events for other items or characters leave the pulse
        // unchanged.
        if (character.IsHeroVehicle() && e.CollectableItem.IsHealth)
            HealthPulse.IsPulsing = e.Status == CollectingStatusEvent.CollectingStatus.Enter && character.Health >= character.MaxHealth;
    }
}
