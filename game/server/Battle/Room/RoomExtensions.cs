using Grimtread.Model.Battle.Owners;
using Vek.Cloud.Server;
using Vek.Simulation.Owners;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Room;

/// <summary>Lookups of what every assembled room has; a missing part is a programming error and throws.</summary>
public static class RoomExtensions
{
    public static T RequireComponent<T>(this BaseContext context)
        where T : class =>
        context.GetComponent<T>() ?? throw new InvalidOperationException($"{context.GetType().Name} has no {typeof(T).Name}.");

    public static T RequireSystem<T>(this GameWorld world)
        where T : class => world.GetSystem<T>() ?? throw new InvalidOperationException($"The world has no {typeof(T).Name}.");

    /// <summary>Whether the owner is a human player, connected or not.</summary>
    public static bool IsRealPlayer(this Owner? owner) => owner?.GetOpponent() is { IsBot: false, IsNpc: false };
}
