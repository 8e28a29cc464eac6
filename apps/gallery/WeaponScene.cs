/*
 * Starts a firing range with a chosen vehicle and an optional ability, then aims and fires at an
 * enemy again and again. Enter starts the range and adds a Gunner, whose routine waits for the
 * battle, holds the bots, waits for a fixed time and then repeats aim, wait, release, wait. The
 * screenshot time is derived from the same constant as the first shot.
 */
using System.Collections;
using Grimtread.Client.App.Sandbox;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Routines;

namespace Grimtread.Gallery;

public sealed class WeaponScene : ClientScene
{
    public override string Name => "weapon";

    public override string Summary => "a gun or an ability, aimed and fired at idle enemies over and over: weapon [Arty01 [Napalm]]";

    public override float ScreenshotSeconds => Gunner.FirstShotTime + 0.15f;

    public override void Build()
    {
    }

    protected override void Enter(IReadOnlyList<string> arguments)
    {
        var vehicle = Enum.Parse<VehicleConfig.Identifier>(arguments.ElementAtOrDefault(0) ?? "TankHeavy01", ignoreCase: true);
        // Null means the gun: it goes to the range as it is and leaves UsesAbility false below.
        AbilityConfig.Identifier? ability = arguments.Count > 1
            ? Enum.Parse<AbilityConfig.Identifier>(arguments[1], ignoreCase: true)
            : null;
        new FiringRange(vehicle) { Ability = ability }.Start();
        var gunner = new SceneObject("gunner");
        gunner.SurviveSceneChange();
        gunner.Add(new Gunner { UsesAbility = ability != null });
    }

    private sealed class Gunner : Component
    {
        // Fixed, so that screenshots can be timed; by then the enemies' spawn protection is over.
        public const float FirstShotTime = 8f;
        private const float AimSeconds = 0.8f;
        private const float PauseSeconds = 5f;

        public bool UsesAbility { get; init; }

        protected override void OnStarted() => StartRoutine(Fire());

        private IEnumerator Fire()
        {
            yield return Wait.Until(() => BattleLifecycle.Instance.IsBattleStarted);
            FiringRange.HoldBots();
            // Aiming takes 0.8 seconds, so it starts at 7.2 to release at about 8; a battle that
            // begins later than 7.2 delays the shot.
            yield return Wait.Until(() => FrameTime.Elapsed >= FirstShotTime - AimSeconds);
            // Checked once a cycle of about 5.8 seconds; the routine ends for good when the round
            // is no longer in Battle or there is no target.
            while (BattleLifecycle.Instance.RoundState == RoundState.Battle && FiringRange.Target is { } target)
            {
                FiringRange.AimAt(target.Position2d, UsesAbility);
                yield return Wait.Seconds(AimSeconds);
                FiringRange.Release();
                yield return Wait.Seconds(PauseSeconds);
            }
        }
    }
}
