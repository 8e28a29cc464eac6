using Vek.Network.TransmitProtocol;

namespace Vek.Network;

/// <summary>A connection-level control operation. Created for each send and never pooled.</summary>
public abstract class ControlOperation : INetworkOperation
{
    public abstract NetworkOperationType Type { get; }

    public byte OperationCode => 0;

    public short OperationCounter { get; set; }

    public bool IsReliable => true;

    public bool IsOrdered => true;

    public bool IsDeferred => false;

    public bool IsPoolElement { get; set; }

    public bool IsPoolable => false;

    public void Cleanup()
    {
    }

    public void Retain()
    {
    }

    public void Release()
    {
    }

    public virtual void Serialize(IWriter writer)
    {
    }

    public virtual void Deserialize(IReader reader)
    {
    }
}

/// <summary>Sent by the client and echoed immediately by the server, to measure the round-trip time.</summary>
public sealed class PingOperation : ControlOperation
{
    public override NetworkOperationType Type => NetworkOperationType.Ping;
}

/// <summary>
/// Sent by the client to start a session. The server's reply means that the client has joined the start context and may authenticate.
/// </summary>
public sealed class HandShakeOperation : ControlOperation
{
    public override NetworkOperationType Type => NetworkOperationType.Handshake;
}

/// <summary>One step of the session key exchange.</summary>
public sealed class LetsEncryptOperation : ControlOperation
{
    public LetsEncryptOperation()
    {
    }

    public LetsEncryptOperation(EncryptionStep step, long value)
    {
        Step = step;
        Value = value;
    }

    /// <summary>Step of the key exchange. Receivers ignore undefined values.</summary>
    public enum EncryptionStep
    {
        PublicPart = 0,
        SecretPart = 1,
        HandShake = 2,
        Discard = 3,
    }

    public override NetworkOperationType Type => NetworkOperationType.Encryption;

    public EncryptionStep Step { get; set; }

    public long Value { get; set; }

    public override void Serialize(IWriter writer)
    {
        writer.Write((byte)Step);
        writer.Write(Value);
    }

    public override void Deserialize(IReader reader)
    {
        byte step = 0;
        long value = 0;
        reader.Read(ref step);
        reader.Read(ref value);
        Step = (EncryptionStep)step;
        Value = value;
    }
}
