using Vek.Cloud.Rooms;
using Vek.Core.Geometry;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>Registers the non-primitive types that data tables and <see cref="UniversalParam"/> can hold.</summary>
public static class ParamRegistrator
{
    /// <summary>
    /// Call at startup, before the first message and before the game registers its own types: the order determines the wire tags.
    /// Idempotent.
    /// </summary>
    public static void Register()
    {
        UniversalParam.Register<FilterPredicate>(() => new FilterPredicateParam());
        UniversalParam.Register<Vector3>(() => new Vector3Param());
        UniversalParam.Register<Vector2>(() => new Vector2Param());
    }
}
