namespace Vek.Simulation.Behaviours;

/// <summary>How its owner drives a behaviour: <see cref="Update"/> once a tick, <see cref="Reset"/> to begin anew.</summary>
public interface IBehaviourNode
{
    void OnEnter();

    void OnExit();

    void Update();

    void Reset();
}

/// <summary>For a behaviour that is no tree. What it does not bring fails when it is called.</summary>
public class BaseNode : IBehaviourNode
{
    public virtual void OnEnter() => throw new NotImplementedException();

    public virtual void OnExit() => throw new NotImplementedException();

    public virtual void Update() => throw new NotImplementedException();

    public virtual void Reset() => throw new NotImplementedException();
}
