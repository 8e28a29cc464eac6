/*
 * Starts a firing range battle with a vehicle and team taken from the arguments. Enter starts the
 * range and adds a Marshal object, whose routine waits for the battle to begin and then holds the
 * bots.
 */
using System.Collections;
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Model.Vehicles;
using Vek.Engine.Objects;
using Vek.Engine.Routines;

namespace Grimtread.Gallery;

public sealed class RangeScene : ClientScene
{
    public override string Name => "range";

    public override string Summary => "Drive a vehicle by hand, with a free ability and two idle enemies: range [Arty01 [TEAM]]";

    public override float ScreenshotSeconds => 8f;

    public override void Build()
    {
    }

    protected override void Enter(IReadOnlyList<string> arguments)
    {
        // No argument gives TankHeavy01; an unknown name makes Parse throw.
        var vehicle = Enum.Parse<VehicleConfig.Identifier>(arguments.ElementAtOrDefault(0) ?? "TankHeavy01", ignoreCase: true);
        // A team that is missing or not a number from 0 to 255 becomes 1.
        new FiringRange(vehicle) { Team = byte.TryParse(arguments.ElementAtOrDefault(1), out var team) ? team : (byte)1 }.Start();
        var marshal = new SceneObject("marshal");
        // Keeps the waiting routine alive if a scene changes before the battle begins.
        marshal.SurviveSceneChange();
        marshal.Add<Marshal>();
    }

    private sealed class Marshal : Component
    {
        protected override void OnStarted() => StartRoutine(HoldBotsAtStart());

        private static IEnumerator HoldBotsAtStart()
        {
            yield return Wait.Until(() => BattleLifecycle.Instance.IsBattleStarted);
            FiringRange.HoldBots();
            Console.WriteLine("The range is open.");
        }
    }
}
