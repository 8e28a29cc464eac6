using System.Collections;
using Vek.Core.Logging;
using Vek.Engine.Physics;
using Vek.Engine.Routines;

namespace Vek.Engine.Objects;

/// <summary>
/// One ability of a scene object. Override the callbacks you need; all run on the main thread, and one that throws is logged
/// while the others go on.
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

    /// <summary>This component's own switch; being on also needs an active object.</summary>
    public bool IsEnabled
    {
        get => _isEnabled;
        set
        {
            _isEnabled = value;
            if (IsCreated)
                RefreshSwitch();
        }
    }

    /// <summary>Enabled, on an active object, not destroyed: from <see cref="OnEnabled"/> to <see cref="OnDisabled"/>.</summary>
    public bool IsOn => _isOn && !IsDestroyed;

    /// <summary>True from the call that destroys it. <c>Exists()</c> asks this and covers null as well.</summary>
    public bool IsDestroyed { get; private set; }

    internal ComponentKind Kind { get; private set; } = null!;

    /// <summary>Between <see cref="OnCreated"/> and <see cref="OnDestroyed"/>.</summary>
    internal bool IsCreated { get; private set; }

    internal bool IsStarted { get; private set; }

    /// <summary>Breaks ties between components of the same order: earlier created, earlier called.</summary>
    internal long CreationNumber { get; private set; }

    internal int RoutineCount { get; set; }

    /// <summary>The component of this kind on the same object, or null.</summary>
    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>
    /// Runs the body up to its first yield at once and then step by step, until it ends, it is stopped or its object is switched off.
    /// A yield of null waits one frame, <see cref="Wait"/> has the other waits; another body, a routine or a task is waited for.
    /// </summary>
    public Routine StartRoutine(IEnumerator body) => RoutineRunner.Start(this, body);

    public void StopAllRoutines() => RoutineRunner.StopAll(this);

    /// <summary>Takes this component off its object, which stays, and destroys it at once.</summary>
    public void Remove() => Object.Remove(this);

    public override string ToString() => _object == null ? GetType().Name : $"{GetType().Name} on \"{_object.Name}\"";

    /// <summary>Once, when the object is first active, before anything else. References that a template set are there.</summary>
    protected virtual void OnCreated()
    {
    }

    /// <summary>At every activation, also through a parent, inside the call that activates.</summary>
    protected virtual void OnEnabled()
    {
    }

    /// <summary>At every deactivation, also through a parent, inside the call; and before <see cref="OnDestroyed"/>.</summary>
    protected virtual void OnDisabled()
    {
    }

    /// <summary>Once, before this component's first step or update.</summary>
    protected virtual void OnStarted()
    {
    }

    /// <summary>Before each step of the physics; the frame delta is the fixed step then.</summary>
    protected virtual void OnFixedStep()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    /// <summary>After the updates of all components.</summary>
    protected virtual void OnLateUpdate()
    {
    }

    /// <summary>Once, when it goes. A component that was never created isn't told.</summary>
    protected virtual void OnDestroyed()
    {
    }

    /// <summary>The window was minimised, or came back.</summary>
    protected virtual void OnPause(bool isPaused)
    {
    }

    /// <summary>The window got the keyboard, or lost it.</summary>
    protected virtual void OnFocus(bool hasFocus)
    {
    }

    /// <summary>The program is about to end and everything still stands.</summary>
    protected virtual void OnQuit()
    {
    }

    /// <summary>Another collider came into a trigger of this body, or the other way round.</summary>
    protected virtual void OnTriggerEnter(Collider other)
    {
    }

    protected virtual void OnTriggerStay(Collider other)
    {
    }

    protected virtual void OnTriggerExit(Collider other)
    {
    }

    /// <summary>Two solid colliders touch. The contact is valid during the call only.</summary>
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

    /// <summary>Brings <see cref="IsOn"/> in line with what it depends on and tells the component about a change.</summary>
    internal void RefreshSwitch()
    {
        var isOn = _isEnabled && !IsDestroyed && IsCreated && Object.IsActiveInHierarchy;
        if (isOn == _isOn)
            return;

        _isOn = isOn;
        if (isOn && !IsStarted)
            FrameCallbacks.SwitchedOn(this);

        Call(isOn ? Callbacks.OnEnabled : Callbacks.OnDisabled);
    }

    internal void MarkDestroyed() => IsDestroyed = true;

    /// <summary>The end of a component that is marked as destroyed and off already.</summary>
    internal void Destroy()
    {
        if (!IsCreated)
            return;

        IsCreated = false;
        StopAllRoutines();
        Call(Callbacks.OnDestroyed);
        FrameCallbacks.Destroyed(this);
    }

    /// <summary>The one door through which the engine calls a component. A failure ends here, with one line in the log.</summary>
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
        catch (Exception failure)
        {
            Report(callback, failure);
        }
    }

    internal void Report(Callbacks callback, Exception failure)
    {
        if ((_reported & callback) != 0)
            return;

        _reported |= callback & Callbacks.EachFrame;
        Log.Error($"[Engine] {callback} of {this} failed: {failure}");
    }
}
