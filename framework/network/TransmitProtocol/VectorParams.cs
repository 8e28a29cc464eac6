/*
 * Sends vectors and quaternions as bare components, back to back, with no tag or length. Nothing
 * on the wire shows where a value ends, so each ReadValue has to take the components in the order
 * in which its Write puts them.
 */
using Vek.Core.Geometry;

namespace Vek.Network.TransmitProtocol;

public class Vector2Param(bool isOptional) : ValueParam<Vector2>(default, isOptional)
{
    public Vector2Param()
        : this(false)
    {
    }

    public override void Write(IWriter writer)
    {
        writer.Write(_value.x);
        writer.Write(_value.y);
    }

    protected override void ReadValue(IReader reader)
    {
        // Fills the stored struct in place through references to its fields. The base class marks
        // the parameter as set only after this returns.
        reader.Read(ref _value.x);
        reader.Read(ref _value.y);
    }
}

public class Vector3Param(bool isOptional) : ValueParam<Vector3>(default, isOptional)
{
    public Vector3Param()
        : this(false)
    {
    }

    public override void Write(IWriter writer)
    {
        writer.Write(_value.x);
        writer.Write(_value.y);
        writer.Write(_value.z);
    }

    protected override void ReadValue(IReader reader)
    {
        reader.Read(ref _value.x);
        reader.Read(ref _value.y);
        reader.Read(ref _value.z);
    }
}

/// <summary>
/// The empty value has four zero components, so it isn't the identity rotation, whose w is 1.
/// </summary>
public class QuaternionParam(bool isOptional) : ValueParam<Quaternion>(default, isOptional)
{
    public QuaternionParam()
        : this(false)
    {
    }

    public override void Write(IWriter writer)
    {
        writer.Write(_value.x);
        writer.Write(_value.y);
        writer.Write(_value.z);
        writer.Write(_value.w);
    }

    protected override void ReadValue(IReader reader)
    {
        reader.Read(ref _value.x);
        reader.Read(ref _value.y);
        reader.Read(ref _value.z);
        reader.Read(ref _value.w);
    }
}
