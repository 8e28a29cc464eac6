/*
 * Copies the name and user ID out of a PlayerParam at construction, so later changes to the param
 * don't show.
 */
using Vek.Cloud.Messages;

namespace Vek.Cloud.Unplaced;

/// <summary>A read-only snapshot of a player.</summary>
public interface IPlayerReflection
{
    string? Name { get; }

    int UserId { get; }
}

internal sealed class PlayerReflection(PlayerParam info) : IPlayerReflection
{
    /// <summary>
    /// Null means the name was not set.
    /// </summary>
    public string? Name { get; } = info.Name.IsInitialized ? info.Name.Value : null;

    public int UserId { get; } = info.UserId.ValueOrDefault;

    public override string ToString() => $"{{ name = {Name}, custom = {UserId} }}";
}
