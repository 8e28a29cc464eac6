using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Emojis;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Model;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Input;
using Vek.Engine.UI.Pointers;

namespace Grimtread.Client.Tests.Hud;

public sealed class MouseAndKeysTests
{
    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, -1)]
    public void Keys_drive_up_the_screen_and_the_pointer_aims_in_the_world(byte team, int forward)
    {
        using var battle = HudBattle.Alone(team: team);
        var start = battle.Hero.Position2d;
        Keyboard.Press(Key.W);
        battle.Client.StepSeconds(0.6f);
        Keyboard.Release(Key.W);
        battle.Client.StepSeconds(1f);
        Assert.True((battle.Hero.Position2d.y - start.y) * forward > 1f);
        Assert.Null(HudBattle.Input.MoveState);

        var offset = new Vector2(-6f, 4f * forward);
        battle.PointAt(battle.Hero.Position2d + offset);
        Mouse.Press(MouseButton.Left);
        battle.Client.Step(3);
        Assert.InRange(Vector2.Angle(offset, HudBattle.Input.AimState!.Direction), 0f, 1f);
        Assert.Null(HudBattle.Input.MoveState);
    }

    [Fact]
    public void Artillery_aims_at_the_point_under_the_pointer_from_the_first_frame()
    {
        using var battle = HudBattle.Alone(VehicleConfig.Identifier.Arty01);
        var offset = new Vector2(5f, 9f);
        battle.PointAt(battle.Hero.Position2d + offset);
        HudBattle.Click();
        battle.Client.RunUntil(() => battle.Hero.Shooting.LoadedAmmoCount < battle.Hero.Shooting.MaxAmmoCount, 0.2f);
        Assert.InRange(Vector2.Distance(offset, battle.Hero.Aiming.Aim), 0f, 0.3f);
    }

    [Fact]
    public void The_shortest_click_or_tap_fires_even_when_frames_pass_without_a_fixed_step()
    {
        using var battle = HudBattle.Alone();
        battle.PointAt(battle.Hero.Position2d + new Vector2(0f, 8f));
        Action[] gestures = [() => HudBattle.Click(), Tap];
        foreach (var gesture in gestures)
        {
            var before = battle.Shots;
            gesture();
            for (var frame = 0; frame < 40; frame++)
                battle.Client.Host.StepOnce(0.002f);

            battle.Client.StepSeconds(2f);
            Assert.Equal(before + 1, battle.Shots);
        }

        static void Tap()
        {
            Touches.Press(1, new Vector2(DeviceInfo.ScreenWidth * 0.6f, DeviceInfo.ScreenHeight * 0.5f));
            Touches.Release(1);
        }
    }

    [Theory]
    [InlineData("shift")]
    [InlineData("pointer on the hero")]
    [InlineData("focus lost")]
    [InlineData("stick disabled")]
    public void An_aimed_shot_can_be_cancelled(string way)
    {
        using var battle = HudBattle.Alone();
        battle.PointAt(battle.Hero.Position2d + new Vector2(0f, 8f));
        Mouse.Press(MouseButton.Left);
        battle.Client.Step(10);
        Assert.True(battle.Hero.IsAiming);

        Action cancel = way switch
        {
            "shift" => () => Keyboard.Press(Key.LeftShift),
            "pointer on the hero" => () => battle.PointAt(battle.Hero.Position2d),
            "focus lost" => () => battle.Client.Host.NotifyFocusChanged(false),
            _ => () => battle.Controls.JoystickFire.IsEnabled = false,
        };
        cancel();
        battle.Client.Step(3);
        Mouse.Release(MouseButton.Left);
        battle.Client.StepSeconds(1f);
        Assert.Equal(0, battle.Shots);
        Assert.Null(HudBattle.Input.AimState);
    }

    [Fact]
    public void The_ability_interrupts_an_automatic_gun_waits_for_its_own_release_and_hands_back()
    {
        using var battle = HudBattle.Alone(VehicleConfig.Identifier.JeepMachineGun);
        var activations = 0;
        battle.Hero.OnAbilityActivated += () => activations++;
        battle.ChargeAbility();
        battle.PointAt(battle.Hero.Position2d + new Vector2(0f, 6f));
        Mouse.Press(MouseButton.Left);
        battle.Client.StepSeconds(0.2f);
        Assert.True(battle.Hero.Shooting.LoadedAmmoCount < battle.Hero.Shooting.MaxAmmoCount, "an automatic gun starts at once");

        Keyboard.Press(Key.Space);
        battle.Client.StepSeconds(0.6f);
        Assert.Equal(0, activations);
        Assert.True(battle.Hero.IsUsingAbility);

        Keyboard.Release(Key.Space);
        battle.Client.StepSeconds(0.3f);
        Assert.Equal(1, activations);
        Assert.False(battle.Controls.JoystickFire.IsReleased);
    }

    [Fact]
    public void An_ability_stays_silent_while_uncharged_and_when_cancelled()
    {
        using var battle = HudBattle.Alone();
        var activations = 0;
        battle.Hero.OnAbilityActivated += () => activations++;
        battle.PointAt(battle.Hero.Position2d + new Vector2(0f, 6f));
        HudBattle.Click(MouseButton.Right);
        battle.ChargeAbility();

        Mouse.Press(MouseButton.Right);
        battle.Client.Step(10);
        Keyboard.Press(Key.LeftShift);
        battle.Client.Step(3);
        Mouse.Release(MouseButton.Right);
        battle.Client.StepSeconds(0.5f);
        Assert.Equal((0, 0), (activations, battle.Shots));
        Assert.False(battle.Hero.IsUsingAbility);
    }

    [Fact]
    public void The_mouse_stays_in_the_battle_except_after_escape_in_a_window_and_for_touch()
    {
        using var battle = HudBattle.Alone();
        battle.PointAt(battle.Hero.Position2d + new Vector2(0f, 8f));
        Assert.True(Cursor.IsConfined);

        Keyboard.Press(Key.Escape);
        Keyboard.Release(Key.Escape);
        battle.Client.Step(3);
        Assert.False(Cursor.IsConfined);
        HudBattle.Click();
        battle.Client.Step(3);
        Assert.True(Cursor.IsConfined);

        Touches.Press(1, Vector2.Zero);
        battle.Client.Step(2);
        Assert.False(Cursor.IsConfined);
        Touches.Release(1);
        battle.PointAt(battle.Hero.Position2d);
        Assert.True(Cursor.IsConfined);

        BattleLifecycle.Instance.ShowDisconnect(DisconnectedWindowArg.DisconnectCase.LostConnection);
        battle.Client.Step(3);
        Assert.False(Cursor.IsConfined);
    }

    [Theory]
    [InlineData(GameMode.ControlSectors)]
    [InlineData(GameMode.BattleIO)]
    public void Nothing_but_the_emoji_button_keeps_a_click_from_the_gun(GameMode mode)
    {
        using var battle = new HudBattle(new SandboxBattle(mode));
        battle.PointAt(battle.Hero.Position2d);
        var emoji = HudBattle.Window<EmojiWidget>().ChatButton.Object;
        for (var x = 0; x < DeviceInfo.ScreenWidth; x += 16)
        {
            for (var y = 0; y < DeviceInfo.ScreenHeight; y += 16)
                Assert.Equal(emoji, HitTest.At(new Vector2(x, y)) ?? emoji);
        }
    }
}
