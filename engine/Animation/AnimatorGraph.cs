namespace Vek.Engine.Animation;

/// <summary>
/// The states and transitions of an <see cref="Animator"/>. A graph is shared between animators, so its callbacks receive the animator and
/// must hold no state.
/// </summary>
public sealed class AnimatorGraph
{
    private readonly List<AnimatorState> _states = [];
    private readonly List<Condition> _changes = [];

    /// <summary>The initial state: the first one added.</summary>
    public AnimatorState? Entry => _states.Count > 0 ? _states[0] : null;

    /// <param name="pose">Poses the object for a normalized time, 0 to 1. Null for a state without motion.</param>
    /// <param name="isLooping">Whether the state restarts at its end instead of holding its last pose.</param>
    /// <param name="next">The state to enter automatically when this one ends.</param>
    public AnimatorGraph State(
        string name, float seconds, Action<Animator, float>? pose = null, bool isLooping = false, string? next = null)
    {
        _states.Add(new AnimatorState(name, seconds, pose, isLooping, next));
        return this;
    }

    /// <summary>Adds an animation event to the state added last, at a time in seconds from its start.</summary>
    public AnimatorGraph Event(float time, Action<Animator> call)
    {
        _states[^1].Add(time, call);
        return this;
    }

    /// <summary>Adds a transition that is taken when a trigger or bool parameter equals <paramref name="value"/>.</summary>
    /// <param name="from">The source state, or null for any other state.</param>
    public AnimatorGraph Change(string? from, string to, string parameter, bool value = true)
    {
        _changes.Add(new Condition(from, to, parameter, value));
        return this;
    }

    public AnimatorState? Find(string name) => _states.Find(state => state.Name == name);

    internal AnimatorState? Find(int hash) => _states.Find(state => state.Hash == hash);

    /// <summary>Returns the target of the first transition whose condition holds, consuming its trigger, or null.</summary>
    internal AnimatorState? Next(Animator animator, AnimatorState current)
    {
        foreach (var change in _changes)
        {
            var isFromHere = change.From == null ? change.To != current.Name : change.From == current.Name;
            if (isFromHere && animator.GetBool(change.Parameter) == change.Value)
            {
                animator.UseTrigger(change.Parameter);
                return Find(change.To);
            }
        }

        return null;
    }

    private sealed record Condition(string? From, string To, string Parameter, bool Value);
}
