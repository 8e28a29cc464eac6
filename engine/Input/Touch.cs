using Vek.Core.Geometry;

namespace Vek.Engine.Input;

public enum TouchPhase
{
    /// <summary>The finger came down in this frame.</summary>
    Began = 0,

    Moved = 1,

    Stationary = 2,

    /// <summary>The finger was lifted; the touch is gone in the next frame.</summary>
    Ended = 3,

    /// <summary>The system cancelled the touch; it is gone in the next frame.</summary>
    Canceled = 4
}

/// <summary>A finger on the screen, or the left mouse button while it is held.</summary>
/// <param name="Id">Stays the same from Began to Ended. The mouse has <see cref="Touches.MouseId"/>.</param>
/// <param name="Position">In pixels from the lower left corner.</param>
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase)
{
    public bool IsOver => Phase is TouchPhase.Ended or TouchPhase.Canceled;
}
