/*
 * Holds the length, pose and events of one state. The playing time stays in the Animator, which
 * passes it in, so animators can share a state.
 */
namespace Vek.Engine.Animation;

/// <summary>One named animation of an <see cref="AnimatorGraph"/>.</summary>
public sealed class AnimatorState
{
    private readonly List<(float Time, Action<Animator> Call)> _events = [];
    private readonly Action<Animator, float>? _pose;

    internal AnimatorState(string name, float length, Action<Animator, float>? pose, bool isLooping, string? next)
    {
        Name = name;
        Hash = Animator.HashOf(name);
        Length = length;
        IsLooping = isLooping;
        Next = next;
        _pose = pose;
    }

    public string Name { get; }

    public int Hash { get; }

    /// <summary>Length in seconds at speed 1.</summary>
    public float Length { get; }

    public bool IsLooping { get; }

    public string? Next { get; }

    internal void Add(float time, Action<Animator> call) => _events.Add((time, call));

    /// <summary>
    /// Time 0.5 of length 2 poses at 0.25, and overshoot is clamped to 1. A state of zero length
    /// shows its end pose, without dividing by zero.
    /// </summary>
    internal void Show(Animator animator, float time) => _pose?.Invoke(animator, Length > 0f ? Math.Clamp(time / Length, 0f, 1f) : 1f);

    /// <summary>Raises the events in the time range (from, to].</summary>
    internal void CallEvents(Animator animator, float from, float to)
    {
        // Excluding the start keeps adjoining ranges from raising an event twice. Events run in
        // the order added, not by time.
        foreach (var (time, call) in _events)
        {
            if (time > from && time <= to)
                call(animator);
        }
    }
}
