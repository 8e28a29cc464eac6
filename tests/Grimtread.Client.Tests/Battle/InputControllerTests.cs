/*
 * Feeds stick events to an InputController and reads the resulting move and aim states and the
 * AbilityController it shares with the test. The test framework creates a new instance for each
 * test, so a test begins with a freshly started controller and no stick held.
 */
using Grimtread.Client.Battle.Input;
using Grimtread.Client.Hud.Controls;
using Vek.Core.Geometry;

namespace Grimtread.Client.Tests.Battle;

public sealed class InputControllerTests
{
    private readonly AbilityController _ability = new();
    private readonly InputController _input;

    public InputControllerTests()
    {
        _input = new InputController(_ability);
        _input.OnStart();
    }

    [Fact]
    public void The_second_team_gets_mirrored_input_and_a_stopped_round_gets_no_input()
    {
        _input.IsInversedInput = true;
        _input.OnJoysticInputEvent(Joystick.Side.Left, Stick());
        _input.OnStop();
        // This event comes after OnStop and must leave AimState null, while the earlier move state
        // is still readable.
        _input.OnJoysticInputEvent(Joystick.Side.Right, Stick());

        Assert.Equal(Vector2.Down, _input.MoveState!.Direction);
        Assert.Null(_input.AimState);
    }

    [Fact]
    public void Releasing_the_ability_stick_keeps_the_ability_selected_for_the_shot()
    {
        _input.OnJoysticInputEvent(Joystick.Side.Button, Stick());
        // A null state means that the stick was released.
        _input.OnJoysticInputEvent(Joystick.Side.Button, null);
        Assert.True(_ability.IsAbilityInvolved);

        _input.OnJoysticInputEvent(Joystick.Side.Right, Stick());
        Assert.False(_ability.IsAbilityInvolved);
    }

    [Fact]
    public void After_a_forced_release_the_weapon_stick_is_ignored_until_it_is_lifted()
    {
        _input.OnJoysticInputEvent(Joystick.Side.Right, Stick());
        _input.ForceReleaseAim();
        // The stick is still held, so this event continues the aim that was forcibly ended; only
        // the null below re-arms it.
        _input.OnJoysticInputEvent(Joystick.Side.Right, Stick());
        Assert.Null(_input.AimState);

        _input.OnJoysticInputEvent(Joystick.Side.Right, null);
        _input.OnJoysticInputEvent(Joystick.Side.Right, Stick());
        Assert.NotNull(_input.AimState);
    }

    private static InputState Stick() => new() { Direction = Vector2.Up };
}
