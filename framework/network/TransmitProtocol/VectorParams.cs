using Vek.Core.Geometry;

namespace Vek.Network.TransmitProtocol;

public sealed class Vector2Param(bool isOptional) : ValueParam<Vector2>(default, isOptional)
{
    public Vector2Param()
        : this(false)
    {
    }

    public override void Write(IWriter writer)
    {
        writer.Write(Stored.x);
        writer.Write(Stored.y);
    }

    public override void Read(IReader reader)
    {
        Vector2 value = default;
        reader.Read(ref value.x);
        reader.Read(ref value.y);
        Store(value);
    }
}

public sealed class Vector3Param(bool isOptional) : ValueParam<Vector3>(default, isOptional)
{
    public Vector3Param()
        : this(false)
    {
    }

    public override void Write(IWriter writer)
    {
        writer.Write(Stored.x);
        writer.Write(Stored.y);
        writer.Write(Stored.z);
    }

    public override void Read(IReader reader)
    {
        Vector3 value = default;
        reader.Read(ref value.x);
        reader.Read(ref value.y);
        reader.Read(ref value.z);
        Store(value);
    }
}

public sealed class QuaternionParam(bool isOptional) : ValueParam<Quaternion>(default, isOptional)
{
    public QuaternionParam()
        : this(false)
    {
    }

    public override void Write(IWriter writer)
    {
        writer.Write(Stored.x);
        writer.Write(Stored.y);
        writer.Write(Stored.z);
        writer.Write(Stored.w);
    }

    public override void Read(IReader reader)
    {
        Quaternion value = default;
        reader.Read(ref value.x);
        reader.Read(ref value.y);
        reader.Read(ref value.z);
        reader.Read(ref value.w);
        Store(value);
    }
}
