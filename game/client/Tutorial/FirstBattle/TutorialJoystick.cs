using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Model;
using Grimtread.Model.Tutorials;
using Vek.Core.Events;
using Vek.Engine.Objects;
using Gesture = Grimtread.Client.Hud.Controls.GestureHint.Gesture;

namespace Grimtread.Client.Tutorial.FirstBattle;

/// <summary>The tutorial's layer over the joysticks: which of them work at each stage, and the gesture hints beside them.</summary>
public sealed class TutorialJoystick : Component
{
    public required JoystickContainer Sticks;

    private readonly EventObserver<ClientTutorialStageEvent> _stageObserver = new();
    private JoystickHint _moveHint = null!;
    private JoystickHint _fireHint = null!;
    private JoystickHint _abilityHint = null!;
    private TutorialInputRules _rules = null!;

    /// <summary>Returns null when the battle has no controls.</summary>
    public static TutorialJoystick? Find() => TutorialWindows.Find<InputWidget>()?.Get<TutorialJoystick>();

    /// <summary>Applies the current stage, in the first battle.</summary>
    public void Setup(BattleSession battle)
    {
        if (battle.GameMode != GameMode.Tutorial)
            return;
        _stageObserver.Subscribe(OnStage);
        SetupJoysticks(TutorialManager.Instance.CurrentStage);
    }

    public void SetTutorialStage(TutorialStageType stage)
    {
        SetupJoysticks(stage);
        _rules.Apply(stage);
        switch (stage)
        {
            case TutorialStageType.Moving:
                _moveHint.Bind(Gesture.SwipeUp);
                break;
            case TutorialStageType.AutoAttack:
                _fireHint.Bind(Gesture.Tap, "[tutorial_info_joystick_auto_attack]");
                break;
            case TutorialStageType.MetalGrab or TutorialStageType.MovingToHiding or TutorialStageType.MovingToAbility:
                _fireHint.Unbind();
                break;
            case TutorialStageType.Ability:
                _abilityHint.Bind(Gesture.SwipeUp, "[tutorial_info_joystick_ability]");
                break;
            case TutorialStageType.CompleteBattleTutorial:
                _abilityHint.Unbind();
                break;
        }
    }

    public void SetCommonMoveTutorial()
    {
        EnableOnlyMove();
        _moveHint.Bind(Gesture.SwipeUp);
    }

    public void SetCommonMoveTutorialEnd() => _moveHint.Unbind();

    public void SetCommonFireTutorial()
    {
        SetEnabled(Sticks.JoystickFire, true);
        _moveHint.Unbind();
        _fireHint.Bind(Gesture.SwipeLeft, "[tutorial_info_joystick_aiming_attack]");
    }

    public void SetCommon()
    {
        SetEnabled(Sticks.JoystickMove, true);
        SetEnabled(Sticks.JoystickFire, true);
        SetEnabled(Sticks.JoystickAbility, true);
        _moveHint.Unbind();
        _fireHint.Unbind();
    }

    /// <summary>Refuses all further driving and firing.</summary>
    public void StopInput()
    {
        Sticks.JoystickMove.ValidateInput = Sticks.JoystickFire.ValidateInput = static (_, _) => false;
        _moveHint.Unbind();
        _fireHint.Unbind();
    }

    protected override void OnCreated()
    {
        _moveHint = new JoystickHint(Sticks.JoystickMove, Sticks.MoveHint);
        _fireHint = new JoystickHint(Sticks.JoystickFire, Sticks.FireHint);
        _abilityHint = new JoystickHint(Sticks.JoystickAbility, Sticks.AbilityHint, Sticks.AbilityButtonImage);
        _rules = new TutorialInputRules(Sticks, _abilityHint.Unbind);
    }

    protected override void OnDestroyed()
    {
        _stageObserver.Unsubscribe();
        (AbilityManager.ValidateInput, AbilityManager.OnInvalidInput) = (null, null);
    }

    private static void SetEnabled(Joystick stick, bool isEnabled)
    {
        stick.IsEnabled = isEnabled;
        stick.Anchor.Object.SetActive(isEnabled);
    }

    private void OnStage(ClientTutorialStageEvent e) => SetTutorialStage((TutorialStageType)e.TutorialStage);

    private void SetupJoysticks(TutorialStageType stage)
    {
        if (stage == TutorialStageType.Moving)
            EnableOnlyMove();
        if (stage == TutorialStageType.AimingAttack)
            SetCommonFireTutorial();
        if (stage is TutorialStageType.AimingAttack or TutorialStageType.Ability)
            SetEnabled(Sticks.JoystickAbility, true);
        if (stage == TutorialStageType.PickupBoosters)
            SetCommon();
    }

    private void EnableOnlyMove()
    {
        SetEnabled(Sticks.JoystickMove, true);
        SetEnabled(Sticks.JoystickFire, false);
        SetEnabled(Sticks.JoystickAbility, false);
    }
}
