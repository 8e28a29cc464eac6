using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Hud.Emojis;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model.Emojis;
using Grimtread.Model.Rules;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Input;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Hud;

public sealed class TouchControlsTests : IDisposable
{
    private static readonly Vector2 LeftHalf = new(300f, 300f);

    private readonly HudBattle _battle = HudBattle.Alone();
    private readonly List<EmojiConfig.EmojiType> _heroEmojis = [];

    public void Dispose() => _battle.Dispose();

    [Fact]
    public void A_finger_is_measured_against_the_dead_zone_and_the_extended_radius()
    {
        var stick = _battle.Controls.JoystickMove;
        (stick.DeathArea, stick.RadiusExtention) = (0.2f, 0.5f);
        stick.Sensitivity = 100f / (stick.Ring.Width / 2f * stick.Ring.Scale.x);
        Touches.Press(1, LeftHalf);
        _battle.Client.Step();

        (float Distance, float Absolute, float Relative, bool InDeadZone, bool AsButton)[] samples =
        [
            (25f, 0.179f, 0f, true, true), (40f, 0.286f, 0.167f, false, false),
            (200f, 1f, 1f, false, false), (20f, 0.143f, 0f, true, false),
        ];
        foreach (var sample in samples)
        {
            Touches.Move(1, LeftHalf + Vector2.Up * sample.Distance);
            _battle.Client.Step();
            var state = HudBattle.Input.MoveState!;
            Assert.Equal(sample.Absolute, state.AbsoluteAmplitude, 0.001f);
            Assert.Equal(sample.Relative, state.RelativeAmplitude, 0.001f);
            Assert.Equal((sample.InDeadZone, sample.AsButton), (state.InDeathZone, state.AsButton));
        }
    }

    [Fact]
    public void A_second_finger_on_a_taken_side_is_never_picked_up()
    {
        Touches.Press(1, LeftHalf);
        Touches.Press(2, LeftHalf + Vector2.Right * 50f);
        _battle.Client.Step(3);
        Assert.Equal(1, JoystickInputKeeper.GetTouchId(_battle.Controls.JoystickMove));

        Touches.Release(1);
        _battle.Client.Step(3);
        Assert.Null(HudBattle.Input.MoveState);
        Assert.Null(HudBattle.Input.AimState);
    }

    [Fact]
    public void A_drag_from_the_ability_button_uses_the_ability_and_not_the_gun()
    {
        var activations = 0;
        _battle.Hero.OnAbilityActivated += () => activations++;
        _battle.ChargeAbility();
        _battle.Client.Host.Drag(_battle.Controls.JoystickAbility.Activator!, new Vector2(0f, 150f), frames: 20);
        _battle.Client.StepSeconds(0.3f);
        Assert.Equal(1, activations);
        Assert.Equal(_battle.Hero.Shooting.MaxAmmoCount, _battle.Hero.Shooting.LoadedAmmoCount);
    }

    [Fact]
    public void Refused_input_does_not_reach_the_controller()
    {
        var refusals = 0;
        _battle.Controls.JoystickMove.ValidateInput = (_, state) => state == null;
        _battle.Controls.JoystickMove.OnInvalidInput = () => refusals++;
        Keyboard.Press(Key.W);
        _battle.Client.Step(3);
        Assert.Null(HudBattle.Input.MoveState);
        Assert.True(refusals > 0);
    }

    [Fact]
    public void A_tap_repeats_the_emoji_dragged_to_last_and_sends_none_before()
    {
        var observer = new EventObserver<EmojiEvent>(OnEmoji);
        var picker = HudBattle.Window<EmojiWidget>();
        _battle.Client.Host.Tap(picker.ChatButton);
        _battle.Client.StepSeconds(0.5f);
        Assert.Empty(_heroEmojis);

        _battle.Client.Host.Drag(picker.ChatButton, new Vector2(-150f, 140f));
        _battle.Client.StepSeconds(3f);
        _battle.Client.Host.Tap(picker.ChatButton);
        _battle.Client.StepSeconds(0.5f);
        observer.Unsubscribe();
        var dragged = picker.Cells[2].Config!.Type;
        Assert.Equal([dragged, dragged], _heroEmojis);
        Assert.Equal(0, _battle.Shots);
    }

    [Fact]
    public void An_idle_player_is_warned_and_then_disconnected_in_a_tracked_mode()
    {
        var gameplay = GameConfigStorage.ConfigModel.Gameplay;
        (gameplay.InaсtiveWarningTimeout, gameplay.InaсtiveKickTimeout) = (2f, 3f);
        var tracker = _battle.Controls.InactiveInputTracker;
        tracker.IsTrackedMode = _ => true;
        tracker.Activate();
        _battle.Client.StepSeconds(2.5f);
        Assert.True(UIManager.Instance.IsWindowOpened<InactiveWarningWidget>());

        Touches.Press(1, LeftHalf);
        Touches.Release(1);
        _battle.Client.StepSeconds(1.5f);
        Assert.False(UIManager.Instance.IsWindowOpened<InactiveWarningWidget>());
        Assert.Equal(RoundState.Battle, BattleLifecycle.Instance.RoundState);

        _battle.Client.StepSeconds(2f);
        Assert.Equal(RoundState.Disconnected, BattleLifecycle.Instance.RoundState);
    }

    private void OnEmoji(EmojiEvent e)
    {
        if (e.Character.IsHeroOwner)
            _heroEmojis.Add(e.EmojiType);
    }
}
