namespace Vek.Engine.Animation;

/// <summary>
/// The states of a kind of animator and the ways between them. One plan serves all objects of the kind, so that its functions get
/// the animator they work for and keep nothing themselves.
/// </summary>
public sealed class AnimatorGraph
{
    private readonly List<AnimatorState> _states = [];
    private readonly List<Condition> _changes = [];

    /// <summary>Where an animator begins: the first state that was added.</summary>
    public AnimatorState? Entry => _states.Count > 0 ? _states[0] : null;

    /// <param name="pose">Shows the state at a moment, 0 at its start and 1 at its end. Null for a state without motion.</param>
    /// <param name="isLooping">It begins again at its end; else it stays there.</param>
    /// <param name="next">The state that follows by itself.</param>
    public AnimatorGraph State(string name, float seconds, Action<Animator, float>? pose = null, bool isLooping = false, string? next = null)
    {
        _states.Add(new AnimatorState(name, seconds, pose, isLooping, next));
        return this;
    }

    /// <summary>Calls something each time the state last added passes this moment, in seconds from its start.</summary>
    public AnimatorGraph Event(float time, Action<Animator> call)
    {
        _states[^1].Add(time, call);
        return this;
    }

    /// <summary>Goes to a state when the parameter, a trigger or a truth value, is set (or not).</summary>
    /// <param name="from">Null: from any other state.</param>
    public AnimatorGraph Change(string? from, string to, string parameter, bool value = true)
    {
        _changes.Add(new Condition(from, to, parameter, value));
        return this;
    }

    public AnimatorState? Find(string name) => _states.Find(state => state.Name == name);

    internal AnimatorState? Find(int hash) => _states.Find(state => state.Hash == hash);

    /// <summary>The state to which the parameters lead from here, or null.</summary>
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
