using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Input;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Tests.Battle;
using Grimtread.Client.Vehicles;
using Grimtread.Model;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Input;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tests.Hud;

/// <summary>A real in-process battle with shortcuts to the HUD and to the player's input.</summary>
internal sealed class HudBattle : IDisposable
{
    private readonly EventObserver<CharacterShootingEvent> _shots;

    public HudBattle(SandboxBattle battle)
    {
        Client = TestClient.InBattle(battle);
        _shots = new EventObserver<CharacterShootingEvent>(OnShot);
        Client.StepSeconds(1.5f);
    }

    public TestClient Client { get; }

    /// <summary>The ammunition views that the hero's gun and ability have produced.</summary>
    public int Shots { get; private set; }

    public VehicleBehaviour Hero => TestBattle.Hero;

    public JoystickContainer Controls => Window<InputWidget>().JoystickContainer;

    public static InputController Input => BattleLifecycle.Instance.InputController;

    public static T Window<T>() where T : Window => UIManager.Instance.GetWindow<T>()!;

    public static HudBattle Alone(VehicleConfig.Identifier? vehicle = null, byte team = 1) =>
        new(new SandboxBattle(GameMode.TeamDeathmatch) { Vehicle = vehicle, Team = team, BotCount = 1 });

    /// <summary>Moves the pointer onto a point of the ground and follows it until the camera has settled.</summary>
    public void PointAt(Vector2 ground)
    {
        for (var frame = 0; frame < 90; frame++)
        {
            var pixel = Camera.Main!.WorldToScreen(ground.ToVector3());
            Mouse.MoveTo(new Vector2(pixel.x, pixel.y));
            Client.Step();
        }
    }

    /// <summary>Presses and releases a button between two frames.</summary>
    public static void Click(MouseButton button = MouseButton.Left)
    {
        Mouse.Press(button);
        Mouse.Release(button);
    }

    public void ChargeAbility()
    {
        TestBattle.Cheat(CheatType.BattleInfAbility);
        Client.RunUntil(() => Controls.JoystickAbility.IsOn);
    }

    public void Dispose()
    {
        _shots.Unsubscribe();
        Client.Dispose();
    }

    private void OnShot(CharacterShootingEvent e) => Shots += e.Character.IsHeroOwner ? 1 : 0;
}
