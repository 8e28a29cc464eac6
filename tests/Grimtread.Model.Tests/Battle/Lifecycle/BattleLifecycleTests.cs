/*
 * Follows one battle through preparation, start, updates and finish. A Listener records each
 * lifecycle event as text, so a single comparison checks both which events arrived and their
 * order. Damage before and after the finish shows that the end also stops vehicles from losing
 * health.
 */
using Grimtread.Model.Battle.Lifecycle;

namespace Grimtread.Model.Tests.Battle.Lifecycle;

public sealed class BattleLifecycleTests
{
    [Fact]
    public void Rules_update_only_between_battle_start_and_end()
    {
        using var battle = new TestBattle();
        var listener = new Listener();
        battle.World.AttachHandlers(listener);
        var attacker = battle.AddVehicle();
        var victim = battle.AddVehicle(team: 2);

        battle.System<BattleLifecycleSystem>().InvokeBattlePrepared();
        battle.Tick(3);
        battle.Start();
        battle.Tick(2, milliseconds: 50);
        battle.Hurt(victim, attacker, 100);
        battle.Finish();
        battle.Tick(3);
        battle.Hurt(victim, attacker, 100);

        // The three ticks before the start and the three after the finish leave no entry. The two
        // between them arrive in seconds, so 50 ms reads as 0.05.
        Assert.Equal(["prepared", "started", "0.05", "0.05", "finished"], listener.Received);
        // Only the first of the two hits of 100 counts.
        Assert.Equal(900, victim.Health);
    }

    public sealed class Listener
    {
        public List<string> Received { get; } = [];

        [BattlePreparedHandler]
        public void OnPrepared() => Received.Add("prepared");

        [BattleStartedHandler]
        public void OnStarted() => Received.Add("started");

        [BattleUpdateHandler]
        public void OnUpdate(float seconds) => Received.Add($"{seconds}");

        [BattleFinishedHandler]
        public void OnFinished() => Received.Add("finished");
    }
}
