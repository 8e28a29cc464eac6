using Vek.Core.Geometry;

namespace Grimtread.Client.Bots.Characters;

/// <summary>Anything that a bot can aim at.</summary>
public interface IAttackTarget
{
    /// <summary>The position on the battle plane.</summary>
    Vector2 Position { get; }

    /// <summary>Whether the target is worth aiming at now: alive and visible.</summary>
    bool IsValid { get; }
}
