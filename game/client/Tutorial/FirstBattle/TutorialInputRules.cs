using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Input;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.Vehicles;
using Grimtread.Client.Vehicles.Abilities;
using Grimtread.Model.Tutorials;
using Vek.Core.Geometry;
using Vek.Engine.Physics;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.FirstBattle;

/// <summary>
/// The input validators that reject the wrong gesture during a tutorial stage. They stay in effect until a later stage changes them.
/// </summary>
/// <param name="abilityDragged">Called once the player drags the ability stick.</param>
internal sealed class TutorialInputRules(JoystickContainer sticks, Action abilityDragged)
{
    private const float PointRadiusShare = 0.9f;
    private static readonly float[] TargetRayAngles = [0f, -10f, -20f, 10f, 20f];

    private InputState? _abilityInput;
    private bool _isMoveReleased;
    private int _fireSamples;

    public void Apply(TutorialStageType stage)
    {
        switch (stage)
        {
            case TutorialStageType.AimingAttack or TutorialStageType.MetalGrab or TutorialStageType.MovingToHiding
                or TutorialStageType.MovingToAbility:
                sticks.JoystickFire.ValidateInput = sticks.JoystickMove.ValidateInput = null;
                break;
            case TutorialStageType.AutoAttack:
                Install(sticks.JoystickFire, AcceptOnlyTaps, static () => Explain(InfoWindow.Type.AutoAttack));
                RestrictMove(HoldStill, static () => Explain(InfoWindow.Type.AutoAttack));
                break;
            case TutorialStageType.Ability:
                AbilityManager.ValidateInput = AimAtEnemy;
                AbilityManager.OnInvalidInput = static () => Explain(InfoWindow.Type.AbilityTarget);
                _abilityInput = null;
                Install(sticks.JoystickAbility, RefuseTaps, null);
                Install(sticks.JoystickFire, RefuseFire, ExplainRefusedFire);
                RestrictMove(HoldStill, static () => Explain(InfoWindow.Type.AbilityUse));
                break;
            case TutorialStageType.CompleteBattleTutorial:
                AbilityManager.ValidateInput = null;
                sticks.JoystickFire.ValidateInput = sticks.JoystickAbility.ValidateInput = null;
                RestrictMove((side, state) => !IsHeroOnControlPoint() || HoldStill(side, state), null);
                break;
        }
    }

    private static void Install(Joystick stick, Joystick.InputValidation validation, Action? refused) =>
        (stick.ValidateInput, stick.OnInvalidInput) = (validation, refused);

    private static void Explain(InfoWindow.Type message) => UIManager.Instance.Show<BattleInfoWindow>(new InfoWindowArgs(message));

    private static bool AcceptOnlyTaps(Joystick.Side side, InputState? state)
    {
        if (state == null || state.AsButton)
            return true;
        state.InDeathZone = true;
        return false;
    }

    private bool IsHeroOnControlPoint() =>
        CharacterManager.Instance.GetHeroCharacter() is { } hero
        && sticks.JoystickMove.Battle?.MapConfig.ControlPoints is [var point, ..]
        && (hero.Position - point.Position).Length < PointRadiusShare * point.Radius;

    /// <summary>Accepts an ability that is aimed near another vehicle, and turns it onto that vehicle.</summary>
    private static void AimAtEnemy(AbilityManager.InputValidationInfo info)
    {
        info.IsValid = false;
        if (CharacterObjectManager.Instance.GetHeroCharacter() is not { } hero)
            return;
        var (aim, hits) = (info.AimDirection, new List<RayHit>());
        foreach (var angle in TargetRayAngles)
        {
            PhysicsSpace.RayCastAll(hero.Transform.Position + Vector3.Up, aim.Rotated(angle).ToVector3(), hits);
            var target = hits.Select(hit => hit.Collider.Object.GetCharacterBehaviour())
                .FirstOrDefault(view => view is VehicleBehaviour { IsHeroOwner: false });
            if (target != null)
                (info.IsValid, info.AimDirection) = (true, target.Position2d - hero.Position2d);
        }
    }

    private void RestrictMove(Joystick.InputValidation validation, Action? refused)
    {
        _isMoveReleased = sticks.JoystickMove.IsReleased;
        Install(sticks.JoystickMove, validation, refused);
    }

    // A drive in progress is neutralised without complaint; only the next one is refused.
    private bool HoldStill(Joystick.Side side, InputState? state)
    {
        state?.InDeathZone = true;
        var isAccepted = !_isMoveReleased;
        _isMoveReleased |= sticks.JoystickMove.IsReleased;
        return isAccepted;
    }

    // The release of a tap gets through, or the turret would stay with the ability, but as one that uses nothing.
    private bool RefuseTaps(Joystick.Side side, InputState? state)
    {
        if (state == null && _abilityInput is { AsButton: true } tap)
        {
            tap.AsButton = false;
            sticks.JoystickAbility.Battle?.AbilityController.ToggleAbility(false);
            Explain(InfoWindow.Type.AbilityAiming);
        }
        else if (_abilityInput != null)
        {
            abilityDragged();
        }

        _abilityInput = state;
        return true;
    }

    private bool RefuseFire(Joystick.Side side, InputState? state)
    {
        _fireSamples = state == null ? 0 : _fireSamples + 1;
        state?.InDeathZone = true;
        return state == null;
    }

    private void ExplainRefusedFire()
    {
        if (_fireSamples > 1)
            Explain(InfoWindow.Type.AbilityUse);
    }
}
