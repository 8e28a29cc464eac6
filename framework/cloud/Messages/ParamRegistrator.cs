using Vek.Cloud.Rooms;
using Vek.Core.Geometry;
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Messages;

/// <summary>The types that tables and other universal values may hold beside the plain ones.</summary>
public static class ParamRegistrator
{
    /// <summary>
    /// Called when a process starts, before its first message, and before a game registers its own types: the order decides about the tags
    /// on the wire. A second call changes nothing.
    /// </summary>
    public static void Register()
    {
        UniversalParam.Register<FilterPredicate>(() => new FilterPredicateParam());
        UniversalParam.Register<Vector3>(() => new Vector3Param());
        UniversalParam.Register<Vector2>(() => new Vector2Param());
    }
}
