namespace Vek.Simulation.Behaviours;

/// <summary>
/// A behaviour that its owner drives by calling <see cref="Update"/> once per tick and <see cref="Reset"/> to restart it.
/// </summary>
public interface IBehaviourNode
{
    void OnEnter();

    void OnExit();

    void Update();

    void Reset();
}

/// <summary>Base class for behaviours that aren't trees. Members throw unless overridden.</summary>
public class BaseNode : IBehaviourNode
{
    public virtual void OnEnter() => throw new NotImplementedException();

    public virtual void OnExit() => throw new NotImplementedException();

    public virtual void Update() => throw new NotImplementedException();

    public virtual void Reset() => throw new NotImplementedException();
}
