/*
 * Groups the transmitted fields of one scene object, where only the ID is not marked optional, so
 * an object can come without transform or data.
 */
using Vek.Network.TransmitProtocol;

namespace Vek.Cloud.Unplaced;

/// <summary>A scene object's ID, transform and custom data.</summary>
public sealed class ObjectDataParam : ParamsCollection
{
    public readonly IntParam ObjectId = new();
    public readonly Vector3Param Position = new(isOptional: true);
    public readonly QuaternionParam Rotation = new(isOptional: true);
    public readonly Vector3Param Scale = new(isOptional: true);
    public readonly ArrayParam<UniversalParam> Data = new(byte.MaxValue, isOptional: true);
}
