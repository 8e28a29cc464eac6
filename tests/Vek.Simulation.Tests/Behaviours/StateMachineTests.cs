using Vek.Simulation.Unplaced;

namespace Vek.Simulation.Tests.Behaviours;

public sealed class StateMachineTests
{
    [Fact]
    public void A_state_machine_runs_its_states_in_order()
    {
        var trace = new List<string>();
        var (patrol, attack) = (new State("patrol", trace), new State("attack", trace));
        var machine = new StateMachine<State>();
        machine.Add(patrol);

        machine.Update();
        machine.ActiveState = patrol;
        machine.ActiveState = patrol;
        machine.Update();
        machine.ActiveState = attack;
        machine.ActiveState = null;
        machine.Update();

        Assert.Equal(["patrol starts", "patrol", "patrol ends", "attack starts", "attack ends"], trace);
        Assert.Equal([patrol], machine.States);
    }

    private sealed class State(string name, List<string> trace) : IState
    {
        public void OnStart() => trace.Add(name + " starts");

        public void OnFinish() => trace.Add(name + " ends");

        public void Update() => trace.Add(name);
    }
}
