using System.Collections;
using Vek.Core.Logging;
using Vek.Engine.Physics;
using Vek.Engine.Routines;

namespace Vek.Engine.Objects;

/// <summary>
/// A piece of behaviour attached to a <see cref="SceneObject"/>. Override the callbacks you need. All run on the main thread; an exception
/// in one is logged and the others still run.
/// </summary>
public abstract class Component
{
    private SceneObject? _object;
    private bool _isEnabled = true;
    private bool _isOn;
    private Callbacks _reported;

    /// <summary>The object that holds this component; set before the first callback.</summary>
    public SceneObject Object => _object ?? throw new InvalidOperationException($"{GetType().Name} has not been added to an object yet");

    public Transform Transform => Object.Transform;

    /// <summary>This component's own enabled flag. <see cref="IsOn"/> also requires an active object.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            if (IsCreated)
                RefreshEnabledState();
        }
    }

    /// <summary>
    /// Whether the component is enabled, on an active object and not destroyed: true from <see cref="OnEnabled"/> to
    /// <see cref="OnDisabled"/>.
    /// </summary>
    public bool IsOn => _isOn && !IsDestroyed;

    /// <summary>True as soon as destruction is requested. <c>Exists()</c> checks this and null together.</summary>
    public bool IsDestroyed { get; private set; }

    internal ComponentKind Kind { get; private set; } = null!;

    /// <summary>True from <see cref="OnCreated"/> until <see cref="OnDestroyed"/>.</summary>
    internal bool IsCreated { get; private set; }

    internal bool IsStarted { get; private set; }

    /// <summary>Breaks ties in the callback order: components created earlier are called earlier.</summary>
    internal long CreationNumber { get; private set; }

    internal int RoutineCount { get; set; }

    /// <summary>Returns the first component of this type on the same object, or null.</summary>
    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>
    /// Starts a coroutine: it runs to its first yield immediately, and ends when it finishes, is stopped or its object is deactivated.
    /// Yield null to wait one frame, or yield a <see cref="Wait"/>, a nested enumerator, a <see cref="Routine"/> or a task.
    /// </summary>
    public Routine StartRoutine(IEnumerator body) => RoutineRunner.Start(this, body);

    public void StopAllRoutines() => RoutineRunner.StopAll(this);

    /// <summary>Removes this component from its object and destroys it immediately.</summary>
    public void Remove() => Object.Remove(this);

    public override string ToString() => _object == null ? GetType().Name : $"{GetType().Name} on \"{_object.Name}\"";

    /// <summary>
    /// Called once, before any other callback, when the object first becomes active. References assigned by a template are already set.
    /// </summary>
    protected virtual void OnCreated()
    {
    }

    /// <summary>Called synchronously whenever the component becomes enabled and active, also through a parent.</summary>
    protected virtual void OnEnabled()
    {
    }

    /// <summary>
    /// Called synchronously whenever the component is disabled or deactivated, also through a parent, and before <see cref="OnDestroyed"/>.
    /// </summary>
    protected virtual void OnDisabled()
    {
    }

    /// <summary>Called once, before this component's first fixed step or update.</summary>
    protected virtual void OnStarted()
    {
    }

    /// <summary>Called before each physics step; the frame delta is then the fixed delta.</summary>
    protected virtual void OnFixedStep()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    /// <summary>Called after all components have been updated.</summary>
    protected virtual void OnLateUpdate()
    {
    }

    /// <summary>Called once when the component is destroyed, but only if <see cref="OnCreated"/> was called.</summary>
    protected virtual void OnDestroyed()
    {
    }

    /// <summary>Called when the system puts the program to sleep or wakes it. A minimised window runs on.</summary>
    protected virtual void OnPause(bool isPaused)
    {
    }

    /// <summary>Called when the window gains or loses keyboard focus.</summary>
    protected virtual void OnFocus(bool hasFocus)
    {
    }

    /// <summary>Called when the program quits, before anything is destroyed.</summary>
    protected virtual void OnQuit()
    {
    }

    /// <summary>Called when a collider of this body starts to overlap another, and at least one of them is a trigger.</summary>
    protected virtual void OnTriggerEnter(Collider other)
    {
    }

    protected virtual void OnTriggerStay(Collider other)
    {
    }

    protected virtual void OnTriggerExit(Collider other)
    {
    }

    /// <summary>Called when two solid colliders start to touch. The contact is valid only during the call.</summary>
    protected virtual void OnContactBegin(Contact contact)
    {
    }

    protected virtual void OnContactStay(Contact contact)
    {
    }

    protected virtual void OnContactEnd(Contact contact)
    {
    }

    internal void AttachTo(SceneObject owner)
    {
        if (_object != null)
            throw new InvalidOperationException($"{this} can't be added to \"{owner.Name}\" as well");

        _object = owner;
        Kind = ComponentKind.Of(GetType());
    }

    internal void Create()
    {
        if (IsCreated || IsDestroyed || !Object.IsActiveInHierarchy)
            return;

        IsCreated = true;
        CreationNumber = FrameCallbacks.Created();
        Call(Callbacks.OnCreated);
    }

    internal void Start()
    {
        IsStarted = true;
        Call(Callbacks.OnStarted);
    }

    /// <summary>Recomputes <see cref="IsOn"/> and calls <see cref="OnEnabled"/> or <see cref="OnDisabled"/> if it has changed.</summary>
    internal void RefreshEnabledState()
    {
        var isOn = _isEnabled && !IsDestroyed && IsCreated && Object.IsActiveInHierarchy;
        if (isOn == _isOn)
            return;

        _isOn = isOn;
        if (isOn && !IsStarted)
            FrameCallbacks.QueueStart(this);

        Call(isOn ? Callbacks.OnEnabled : Callbacks.OnDisabled);
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>Finishes destroying a component that is already marked as destroyed and disabled.</summary>
    internal void Destroy()
    {
        if (!IsCreated)
            return;

        IsCreated = false;
        StopAllRoutines();
        Call(Callbacks.OnDestroyed);
        FrameCallbacks.Destroyed(this);
    }

    /// <summary>Dispatches a callback. All calls from the engine go through here; an exception is caught and logged.</summary>
    internal void Call(Callbacks callback, object? argument = null)
    {
        try
        {
            switch (callback)
            {
                case Callbacks.OnCreated: OnCreated(); break;
                case Callbacks.OnEnabled: OnEnabled(); break;
                case Callbacks.OnDisabled: OnDisabled(); break;
                case Callbacks.OnStarted: OnStarted(); break;
                case Callbacks.OnFixedStep: OnFixedStep(); break;
                case Callbacks.OnUpdate: OnUpdate(); break;
                case Callbacks.OnLateUpdate: OnLateUpdate(); break;
                case Callbacks.OnDestroyed: OnDestroyed(); break;
                case Callbacks.OnPause: OnPause(true); break;
                case Callbacks.OnResume: OnPause(false); break;
                case Callbacks.OnFocusGained: OnFocus(true); break;
                case Callbacks.OnFocusLost: OnFocus(false); break;
                case Callbacks.OnQuit: OnQuit(); break;
                case Callbacks.OnTriggerEnter: OnTriggerEnter((Collider)argument!); break;
                case Callbacks.OnTriggerStay: OnTriggerStay((Collider)argument!); break;
                case Callbacks.OnTriggerExit: OnTriggerExit((Collider)argument!); break;
                case Callbacks.OnContactBegin: OnContactBegin((Contact)argument!); break;
                case Callbacks.OnContactStay: OnContactStay((Contact)argument!); break;
                case Callbacks.OnContactEnd: OnContactEnd((Contact)argument!); break;
                default: throw new ArgumentOutOfRangeException(nameof(callback), callback, "not a single callback");
            }
        }
        catch (Exception exception)
        {
            Report(callback, exception);
        }
    }

    internal void Report(Callbacks callback, Exception exception)
    {
        if ((_reported & callback) != 0)
            return;

        _reported |= callback & Callbacks.EachFrame;
        Log.Error($"[Engine] {callback} of {this} failed: {exception}");
    }
}
