/*
 * Connects the three sticks to the battle and copies config values into them whenever the hero
 * gets a vehicle or an ability. OnCreated subscribes to the battle events, whose handlers lead to
 * SetupHeroVehicle and SetupAbility; Setup separately supplies the battle that receives the input.
 * Each frame the last used input device decides whether MouseAndKeys is enabled, and that
 * component in turn sets or clears the sticks' sources. The observers live until OnDestroyed
 * cleans them up.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Tutorial;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Rules;
using Grimtread.Model.Vehicles;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Controls;

/// <summary>Tunes the three joysticks for the hero's vehicle and switches them between fingers and mouse and keys.</summary>
public sealed class JoystickContainer : Component
{
    public required Joystick JoystickMove;
    public required Joystick JoystickFire;
    public required Joystick JoystickAbility;
    public required SceneObject JoystickMoveAnchor;
    public required SceneObject JoystickFireAnchor;
    public required SceneObject JoystickAbilityAnchor;
    public required GestureHint MoveHint;
    public required GestureHint FireHint;
    public required GestureHint AbilityHint;
    public required Image AbilityButtonImage;
    public required LoopingPulse AbilityButtonPulse;
    public required InactiveInputTracker InactiveInputTracker;
    public required MouseAndKeysInput MouseAndKeys;

    private readonly CleanableKeeper _observers = new();
    private bool _isFirstVehicle = true;

    /// <summary>
    /// MouseAndKeys also reaches the battle through JoystickMove.Battle, so its late update does
    /// nothing until this has run.
    /// </summary>
    public void Setup(BattleSession battle)
    {
        JoystickMove.Battle = JoystickFire.Battle = JoystickAbility.Battle = battle;
        InactiveInputTracker.Setup(battle);
    }

    public void SetupHeroVehicle(VehicleBehaviour vehicle)
    {
        // The flag limits the subscription to one vehicle. A stick drops these listeners after its
        // first input, so subscribing again for a later vehicle would launch the same tutorial
        // step twice.
        if (_isFirstVehicle && !TutorialManager.Instance.IsBattleTutorialCompleted)
        {
            JoystickFire.OnJoystickFirstTouch += static () => new TutorialStepAnalyticsEvent(TutorialEventStep.AimControlTouched).Launch();
            JoystickMove.OnJoystickFirstTouch += static () => new TutorialStepAnalyticsEvent(TutorialEventStep.ControlTouched).Launch();
        }

        _isFirstVehicle = false;
        MouseAndKeys.Hero = vehicle;
        // RadiusExpansion is read only when the stick is enabled, so a new value waits for the
        // next enabling, while the other values act on the next measurement. With a working radius
        // of 100, a dead zone of 0.2 and an extension of 0.5, full amplitude needs 100 + 0.5 * 80
        // = 140.
        var attack = GameConfigStorage.ConfigModel.JoystickAttack;
        (JoystickFire.DeathArea, JoystickFire.RadiusExpansion) = (attack.DeathArea, attack.RadiusExpansion);
        (JoystickFire.Smoothness, JoystickFire.RadiusExtention) = vehicle.VehicleConfig.Aim switch
        {
            AimType.Position or AimType.Multiposition => (attack.Smoothness_PositionAim, attack.RadiusExtention_PositionAim),
            AimType.Empty or AimType.Undefined =>
                throw new ArgumentOutOfRangeException(nameof(vehicle), vehicle.VehicleConfig.Aim, "Not a gun's aim"),
            _ => (attack.Smoothness_DirectionAim, attack.RadiusExtention_DirectionAim),
        };
        SetupAbility(vehicle.AbilityConfig01);
    }

    public void SetupAbility(AbilityConfig? config)
    {
        // Without a config the ability stick keeps its previous tuning.
        if (config == null)
            return;

        JoystickAbility.Smoothness = config.JoystickSmoothness;
        JoystickAbility.DeathArea = config.DeathArea;
        JoystickAbility.RadiusExpansion = config.RadiusExpansion;
        JoystickAbility.RadiusExtention = config.RadiusExtension;
    }

    protected override void OnCreated()
    {
        JoystickMove.InactiveInputTracker = JoystickFire.InactiveInputTracker = JoystickAbility.InactiveInputTracker = InactiveInputTracker;
        _observers.Add(new EventObserver<HeroVehicleEvent>(OnHeroVehicle));
        _observers.Add(new EventObserver<CharacterAbilitySetupEvent>(OnAbilitySetup));
        _observers.Add(new EventObserver<CollectingStatusEvent>(OnCollectingStatus));
        // A hero created before the observers were added raises no further creation event for
        // them, so it is set up here.
        if (BattleVehicles.FindHero() is { } hero)
            SetupHeroVehicle(hero);
    }

    /// <summary>
    /// Switching the component changes each stick's Source, which cancels an input in progress, so
    /// a held stick does not fire when the player changes device.
    /// </summary>
    protected override void OnUpdate() => MouseAndKeys.IsEnabled = LastInput.IsMouseOrKeys;

    protected override void OnDestroyed() => _observers.Cleanup();

    private void OnHeroVehicle(HeroVehicleEvent e)
    {
        if (e.Status == HeroVehicleEvent.StatusType.Created)
        {
            SetupHeroVehicle(e.Vehicle);
            return;
        }

        // Every status other than Created ends up here. Without a hero, the pointer's offset is no
        // longer updated.
        MouseAndKeys.Hero = null;
        AbilityButtonPulse.IsPulsing = false;
    }

    private void OnAbilitySetup(CharacterAbilitySetupEvent e)
    {
        if (e.Vehicle.IsHeroOwner)
            SetupAbility(e.Config);
    }

    // A booster is left lying while the ability is charged; the pulse tells the player why.
    private void OnCollectingStatus(CollectingStatusEvent e)
    {
        if (e.Character is VehicleBehaviour { IsHeroOwner: true } hero && e.CollectableItem.IsBooster)
        {
            // Any status but Enter stops the pulse, as does entering while the ability is not
            // active.
            AbilityButtonPulse.IsPulsing =
                e.Status == CollectingStatusEvent.CollectingStatus.Enter && hero.GetAbilityIndicator() == AbilityIndicatorState.Active;
        }
    }
}
