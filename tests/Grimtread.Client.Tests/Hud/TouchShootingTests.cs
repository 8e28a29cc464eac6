using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Tests.Vehicles;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Input;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tests.Hud;

/// <summary>Fingers on the sticks of a firing range, from both ends of the map.</summary>
public sealed class TouchShootingTests
{
    private const int Finger = 1;

    private static JoystickContainer Controls => HudBattle.Window<InputWidget>().JoystickContainer;

    private static Vector2 RightHalf => new(DeviceInfo.ScreenWidth * 0.7f, DeviceInfo.ScreenHeight * 0.5f);

    [Theory]
    [InlineData(VehicleConfig.Identifier.TankHeavy01, 1)]
    [InlineData(VehicleConfig.Identifier.TankHeavy01, 2)]
    [InlineData(VehicleConfig.Identifier.Arty01, 1)]
    [InlineData(VehicleConfig.Identifier.Arty01, 2)]
    [InlineData(VehicleConfig.Identifier.JeepMachineGun, 1)]
    [InlineData(VehicleConfig.Identifier.JeepMachineGun, 2)]
    public void A_drag_toward_an_enemy_on_the_screen_hits_it_and_a_drag_away_misses(VehicleConfig.Identifier vehicle, byte team)
    {
        using var client = TestRange.Open(new FiringRange(vehicle) { Team = team });
        var (hero, enemy) = (FiringRange.Hero, FiringRange.Target!);
        var towardEnemy = (OnScreen(enemy.Position2d) - OnScreen(hero.Position2d)).Normalized;
        var isArtillery = hero.VehicleConfig.Aim == AimType.Position;

        Shoot(-towardEnemy);
        Assert.Equal(enemy.Character.MaxHealth, enemy.Character.Health);
        Shoot(towardEnemy);
        Assert.True(enemy.Character.Health < enemy.Character.MaxHealth);

        // The finger slides outward until the aim reaches as far as the enemy, as a player's would.
        void Shoot(Vector2 direction)
        {
            var distance = Vector2.Distance(hero.Position2d, enemy.Position2d);
            client.RunUntil(() => hero.Shooting.LoadedAmmoCount == hero.Shooting.MaxAmmoCount);
            Touches.Press(Finger, RightHalf);
            client.Step();
            for (var pixels = 20f; pixels < 120f && !(isArtillery && hero.IsAiming && hero.Aiming.Aim.Length >= distance); pixels++)
            {
                Touches.Move(Finger, RightHalf + direction * pixels);
                client.Step(isArtillery ? 6 : 1);
            }

            var firedWhileHeld = hero.Shooting.LoadedAmmoCount < hero.Shooting.MaxAmmoCount;
            Assert.Equal(vehicle == VehicleConfig.Identifier.JeepMachineGun, firedWhileHeld);
            Touches.Release(Finger);
            client.StepSeconds(2f);
        }
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(2, -1)]
    public void One_finger_drives_up_the_screen_while_another_cancels_the_ability_and_then_uses_it(byte team, int forward)
    {
        using var battle = HudBattle.Alone(team: team);
        var activations = 0;
        battle.Hero.OnAbilityActivated += () => activations++;
        battle.ChargeAbility();
        var (start, stick, button) = (battle.Hero.Position2d, new Vector2(300f, 300f), Controls.JoystickAbility.Anchor.WorldCenter);
        Touches.Press(2, stick);
        battle.Client.Step();
        Touches.Move(2, stick + Vector2.Up * 100f);

        DragAbility(Vector2.Up * 120f, Vector2.Zero);
        Assert.Equal(0, activations);
        Assert.False(battle.Hero.IsUsingAbility);
        Assert.True((battle.Hero.Position2d.y - start.y) * forward > 1f);

        DragAbility(Vector2.Up * 120f);
        Assert.Equal(1, activations);

        void DragAbility(params Vector2[] offsets)
        {
            Touches.Press(Finger, button);
            battle.Client.Step();
            foreach (var offset in offsets)
            {
                Touches.Move(Finger, button + offset);
                battle.Client.StepSeconds(0.4f);
            }

            Touches.Release(Finger);
            battle.Client.StepSeconds(0.5f);
        }
    }

    [Fact]
    public void A_finger_that_lands_on_the_ability_button_while_an_automatic_gun_fires_only_aims()
    {
        using var battle = HudBattle.Alone(VehicleConfig.Identifier.JeepMachineGun);
        var activations = 0;
        battle.Hero.OnAbilityActivated += () => activations++;
        battle.ChargeAbility();
        var button = Controls.JoystickAbility.Anchor.WorldCenter;
        for (var phase = 0; phase < 6; phase++) // one frame in six has no fixed step, and a round lasts 61 frames
        {
            Touches.Press(Finger, RightHalf);
            battle.Client.Step();
            Touches.Move(Finger, RightHalf + Vector2.Up * 100f);
            battle.Client.Step(29);
            Touches.Press(2, button);
            battle.Client.Step();
            Touches.Move(2, button + Vector2.Up * 120f);
            battle.Client.Step(12);
            Assert.Equal(0, activations);

            Touches.Move(2, button); // cancels
            battle.Client.Step(12);
            Touches.Release(2);
            Touches.Release(Finger);
            battle.Client.Step(6);
        }
    }

    private static Vector2 OnScreen(Vector2 ground)
    {
        var pixel = Camera.Main!.WorldToScreen(ground.ToVector3());
        return new Vector2(pixel.x, pixel.y);
    }
}
