using System.Runtime.InteropServices;
using Vek.Core.Geometry;

namespace Vek.Engine.Input;

/// <summary>
/// The touches of this frame. Even the shortest touch is Began for one frame and over in a later one. Tests and key bindings can inject
/// touches, which appear in the next frame.
/// </summary>
public static class Touches
{
    public const int MouseId = 0;

    private static readonly List<Finger> Fingers = [];
    private static readonly List<Touch> Shown = [];

    /// <summary>All touches of this frame, oldest first.</summary>
    public static ReadOnlySpan<Touch> All => CollectionsMarshal.AsSpan(Shown);

    /// <summary>The number of touches that have not ended.</summary>
    public static int Count
    {
        get
        {
            var count = 0;
            foreach (ref readonly var touch in All)
                count += touch.IsOver ? 0 : 1;

            return count;
        }
    }

    public static bool TryGet(int id, out Touch touch)
    {
        foreach (ref readonly var candidate in All)
        {
            touch = candidate;
            if (candidate.Id == id)
                return true;
        }

        touch = default;
        return false;
    }

    /// <summary>Injects a touch. Ignored if that id is already down.</summary>
    public static void Press(int id, Vector2 position)
    {
        if (Find(id) == null)
            Fingers.Add(new Finger(id, position));
    }

    public static void Move(int id, Vector2 position)
    {
        if (Find(id) is { } finger)
            finger.Position = position;
    }

    public static void Release(int id) => End(id, TouchPhase.Ended);

    public static void Cancel(int id) => End(id, TouchPhase.Canceled);

    internal static void BeginFrame()
    {
        Shown.Clear();
        Fingers.RemoveAll(static finger => finger.IsGone);
        foreach (var finger in Fingers)
        {
            if (!TryGet(finger.Id, out _)) // pressed again before its last touch was shown to the end: it waits
                Shown.Add(finger.Next());
        }
    }

    internal static void Reset()
    {
        Fingers.Clear();
        Shown.Clear();
    }

    private static void End(int id, TouchPhase phase)
    {
        if (Find(id) is { } finger)
            finger.End = phase;
    }

    private static Finger? Find(int id)
    {
        foreach (var finger in Fingers)
        {
            if (finger.Id == id && finger.End == null)
                return finger;
        }

        return null;
    }

    private sealed class Finger(int id, Vector2 position)
    {
        private Vector2 _shownAt;
        private bool _isShown;

        public int Id { get; } = id;

        public Vector2 Position { get; set; } = position;

        /// <summary>The phase that the touch ended with, or null while it is down.</summary>
        public TouchPhase? End { get; set; }

        /// <summary>Whether the final phase has been reported.</summary>
        public bool IsGone { get; private set; }

        public Touch Next()
        {
            var phase = TouchPhase.Began;
            if (_isShown)
                phase = End ?? (_shownAt.IsEqual(Position) ? TouchPhase.Stationary : TouchPhase.Moved);

            IsGone = _isShown && End != null;
            (_isShown, _shownAt) = (true, Position);
            return new Touch(Id, Position, phase);
        }
    }
}
