using Vek.Simulation.Behaviours;

namespace Vek.Simulation.Tests.Behaviours;

public sealed class StateMachineTests
{
    [Fact]
    public void States_follow_each_other()
    {
        var story = new List<string>();
        var (patrol, attack) = (new State("patrol", story), new State("attack", story));
        var machine = new StateMachine<State>();
        machine.Add(patrol);

        machine.Update();
        machine.ActiveState = patrol;
        machine.ActiveState = patrol;
        machine.Update();
        machine.ActiveState = attack;
        machine.ActiveState = null;
        machine.Update();

        Assert.Equal(["patrol starts", "patrol", "patrol ends", "attack starts", "attack ends"], story);
        Assert.Equal([patrol], machine.States);
    }

    private sealed class State(string name, List<string> story) : IState
    {
        public void OnStart() => story.Add(name + " starts");

        public void OnFinish() => story.Add(name + " ends");

        public void Update() => story.Add(name);
    }
}
