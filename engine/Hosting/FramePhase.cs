namespace Vek.Engine.Hosting;

/// <summary>The phases of a frame, in their order.</summary>
public enum FramePhase
{
    /// <summary>Input is read and pointer events are delivered.</summary>
    Input,

    /// <summary>Runs zero or more times per frame: components (order 0), physics and its events (100), coroutines (200).</summary>
    FixedStep,

    /// <summary>Component updates (order 0), coroutines (100), awaited steps (200), tweens (300), animators (400).</summary>
    Update,

    /// <summary>Late component updates (order 0).</summary>
    LateUpdate,

    /// <summary>UI layout, before rendering.</summary>
    Layout,

    /// <summary>Rendering. A headless host skips this phase.</summary>
    Draw,

    /// <summary>After rendering: coroutines that wait for the end of the frame.</summary>
    EndOfFrame,
}
