using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Actions;

/// <summary>Steers the bot's character.</summary>
public interface IMoveProvider
{
    /// <summary>The smoothed move input that was sent last.</summary>
    Vector2 MoveVector { get; }

    /// <summary>Steers toward the destination for one frame. Returns true, and stops, on arrival.</summary>
    /// <param name="direct">Drive in a straight line instead of along a path.</param>
    bool Move(Vector2 destination, bool direct);

    void Stop();
}
