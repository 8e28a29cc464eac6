namespace Vek.Engine.Objects;

/// <summary>Identifies a component's callbacks, for dispatch and in the log.</summary>
[Flags]
internal enum Callbacks
{
    None = 0,
    OnCreated = 1 << 0,
    OnEnabled = 1 << 1,
    OnDisabled = 1 << 2,
    OnStarted = 1 << 3,
    OnFixedStep = 1 << 4,
    OnUpdate = 1 << 5,
    OnLateUpdate = 1 << 6,
    OnDestroyed = 1 << 7,
    OnPause = 1 << 8,
    OnResume = 1 << 9,
    OnFocusGained = 1 << 10,
    OnFocusLost = 1 << 11,
    OnQuit = 1 << 12,
    OnTriggerEnter = 1 << 13,
    OnTriggerStay = 1 << 14,
    OnTriggerExit = 1 << 15,
    OnContactBegin = 1 << 16,
    OnContactStay = 1 << 17,
    OnContactEnd = 1 << 18,

    /// <summary>Per-frame work that an engine subsystem does for the component.</summary>
    EngineWork = 1 << 19,

    /// <summary>The callbacks that repeat every frame. An exception in one is logged only once, so that it doesn't flood the log.</summary>
    EachFrame = OnFixedStep | OnUpdate | OnLateUpdate | OnTriggerStay | OnContactStay | EngineWork,
}
