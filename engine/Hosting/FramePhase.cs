namespace Vek.Engine.Hosting;

/// <summary>The phases of a frame, in their order.</summary>
public enum FramePhase
{
    /// <summary>Input is read and pointer events are delivered.</summary>
    Input,

    /// <summary>None, one or several times: component steps (order 0), physics and its reports (100), routines (200).</summary>
    FixedStep,

    /// <summary>Component updates (order 0), routines (100), awaited steps (200), tweens (300), animators (400).</summary>
    Update,

    /// <summary>Late component updates (order 0).</summary>
    LateUpdate,

    /// <summary>Everything finds its place before the picture is drawn.</summary>
    Layout,

    /// <summary>The picture. A host without a window leaves this phase out.</summary>
    Draw,

    /// <summary>After the picture: routines that waited for it.</summary>
    EndOfFrame,
}
