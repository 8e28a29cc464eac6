namespace Vek.Simulation.Unplaced;

public interface IState
{
    void OnStart();

    void OnFinish();

    void Update();
}

/// <summary>A state machine with one active state. Its owner drives the transitions.</summary>
public sealed class StateMachine<T>
    where T : class, IState
{
    private readonly List<T> _states = [];
    private T? _activeState;

    /// <summary>The added states, for the owner to choose from. The active state doesn't have to be one of them.</summary>
    public IReadOnlyList<T> States => _states;

    public T? ActiveState
    {
        get => _activeState;
        set
        {
            if (_activeState == value)
                return;

            _activeState?.OnFinish();
            _activeState = value;
            _activeState?.OnStart();
        }
    }

    public void Add(T state) => _states.Add(state);

    public void Update() => _activeState?.Update();
}
