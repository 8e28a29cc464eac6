/*
 * Turns per-step sightings of touching colliders into begin, stay and end callbacks. PhysicsSpace
 * calls BeginStep, then Note for the pairs it finds, then Report. A touch whose LastStep equals
 * the current step still lasts; one that wasn't noted again has ended. _touches finds a pair's
 * record and _inOrder holds the same records by age, so additions and removals must cover both.
 */
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Vek.Engine.Physics;

/// <summary>Tracks touching collider pairs across steps, to raise begin, stay and end callbacks on both sides.</summary>
internal sealed class ContactTracker
{
    private readonly Dictionary<ColliderPair, Touch> _touches = [];
    private readonly List<Touch> _inOrder = [];
    private readonly Stack<Touch> _idle = new();
    /// <summary>
    /// One instance serves all contact callbacks and is overwritten before each, so a receiver must
    /// copy the values it wants to keep.
    /// </summary>
    private readonly Contact _contact = new();
    /// <summary>
    /// Held in a field because converting the method at each call would allocate a delegate per
    /// step.
    /// </summary>
    private readonly Predicate<Touch> _removeEnded;
    private int _step;

    public ContactTracker() => _removeEnded = RemoveEnded;

    public void Clear()
    {
        _touches.Clear();
        _inOrder.Clear();
    }

    public void BeginStep() => _step++;

    /// <summary>Records a pair that touches in this step. The normal points towards <paramref name="a"/>.</summary>
    public void Note(Collider a, Collider b, Vector3 point, Vector3 normal)
    {
        var pair = ColliderPair.Of(a, b);
        if (!_touches.TryGetValue(pair, out var touch))
        {
            if (!_idle.TryPop(out touch))
                touch = new Touch();

            touch.Pair = pair;
            // Fixed when the touch begins, so a later change of IsTrigger can't make the end
            // callback differ in kind from the begin one.
            touch.IsTrigger = a.IsTrigger || b.IsTrigger;
            touch.IsNew = true;
            _touches.Add(pair, touch);
            _inOrder.Add(touch);
        }

        // A pair noted twice in a step keeps one record, with the later point and normal.
        touch.LastStep = _step;
        touch.Point = point;
        // Stored pointing towards pair.A: if b has the lower Number, A is b and the sign flips.
        touch.Normal = pair.A == a ? normal : -normal;
    }

    /// <summary>Raises the callbacks, in the order in which the contacts began.</summary>
    public void Report()
    {
        var count = _inOrder.Count;
        for (var i = 0; i < count; i++)
        {
            var touch = _inOrder[i];
            Notify(touch, touch.Pair.A, touch.Pair.B, touch.Normal);
            Notify(touch, touch.Pair.B, touch.Pair.A, -touch.Normal);
            touch.IsNew = false;
        }

        _inOrder.RemoveAll(_removeEnded);
        _contact.Own = _contact.Other = null!; // or the last contact would keep its unloaded scene alive
    }

    private void Notify(Touch touch, Collider own, Collider other, Vector3 normal)
    {
        // A pair noted in steps 5 and 6 but not in 7 gets begin, stay and, in step 7, end.
        var isOver = touch.LastStep != _step;
        if (touch.IsTrigger)
        {
            Notify(own, isOver ? Callbacks.OnTriggerExit : touch.IsNew ? Callbacks.OnTriggerEnter : Callbacks.OnTriggerStay, other);
            return;
        }

        _contact.Own = own;
        _contact.Other = other;
        _contact.Point = touch.Point;
        _contact.Normal = normal;
        _contact.RelativeVelocity = VelocityOf(other) - VelocityOf(own);
        Notify(own, isOver ? Callbacks.OnContactEnd : touch.IsNew ? Callbacks.OnContactBegin : Callbacks.OnContactStay, _contact);
    }

    /// <summary>Notifies both the collider's object and its rigid body's object.</summary>
    private static void Notify(Collider own, Callbacks callback, object argument)
    {
        var holder = own.Object;
        Notify(holder, callback, argument);
        var mover = own.Body?.Object;
        if (mover != null && mover != holder)
            Notify(mover, callback, argument);
    }

    private static void Notify(SceneObject target, Callbacks callback, object argument)
    {
        const Callbacks ends = Callbacks.OnTriggerExit | Callbacks.OnContactEnd;
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (!component.Kind.Has(callback))
                continue;

            // Disabled components receive end callbacks too, or their overlap counters would never return to 0.
            if (component.IsOn || ((callback & ends) != 0 && component is { IsCreated: true, IsDestroyed: false }))
                component.Call(callback, argument);
        }
    }

    /// <summary>
    /// A static collider, or one whose rigid body is off, counts as standing still.
    /// </summary>
    private static Vector3 VelocityOf(Collider collider) =>
        collider.Link.Rigid is { IsOn: true } body ? body.VelocityBeforeStep : Vector3.Zero;

    private bool RemoveEnded(Touch touch)
    {
        if (touch.LastStep == _step)
            return false;

        // The key is the touch's own pair, so this must precede the reset below, which lets go of
        // both colliders while the record waits for reuse.
        _touches.Remove(touch.Pair);
        touch.Pair = default;
        _idle.Push(touch);
        return true;
    }

    private sealed class Touch
    {
        public ColliderPair Pair;
        public bool IsTrigger;
        public bool IsNew;
        public int LastStep;
        public Vector3 Point;
        public Vector3 Normal;
    }
}
