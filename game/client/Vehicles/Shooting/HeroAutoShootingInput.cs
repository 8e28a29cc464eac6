using Grimtread.Client.Battle.Input;

namespace Grimtread.Client.Vehicles.Shooting;

/// <summary>
/// The hero's input for an automatic gun. It also fires while the joystick is held: after a short delay for a finger, at once for a mouse.
/// </summary>
public sealed class HeroAutoShootingInput(InputController input, AbilityController abilities) : HeroSingleShootingInput(input, abilities)
{
    private const float AutoShotDelay = 0.3f;

    private float _heldTime;

    protected override bool FiresWhileHeld(InputState? state, float deltaTime)
    {
        var isHeld = state is { InDeathZone: false } && !IsAbilityActive;
        _heldTime = isHeld ? _heldTime + deltaTime : 0f;
        return isHeld && (Input.IsPointerInput || _heldTime >= AutoShotDelay);
    }
}
