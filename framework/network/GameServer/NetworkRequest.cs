using Vek.Network.TransmitProtocol;

namespace Vek.Network.GameServer;

/// <summary>
/// Base class of requests. A derived class passes its operation code and declares its parameters as readonly fields, in wire order:
/// <code>
/// public sealed class ActivateAbilityRequest() : NetworkRequest&lt;ActivateAbilityRequest&gt;(182)
/// {
///     public readonly IntParam VehicleId = new();
///     public readonly Vector2Param Aim = new(isOptional: true);
/// }
/// </code>
/// </summary>
/// <typeparam name="T">The request class itself.</typeparam>
public abstract class NetworkRequest<T> : NetworkMessage, INetworkRequest
    where T : NetworkRequest<T>
{
    private readonly ByteParam _temporaryIdentifier = new();

    protected NetworkRequest(byte operationCode)
        : base(operationCode)
    {
        AddParam(_temporaryIdentifier);
        DeclaredParams.AddTo(Body, this, typeof(NetworkRequest<T>));
    }

    public override NetworkOperationType Type => NetworkOperationType.Request;

    public byte TemporaryIdentifier
    {
        get => _temporaryIdentifier.Value;
        set => _temporaryIdentifier.Value = value;
    }

    public virtual int MaxLength => 8 * 1024;

    public bool HasValidParams => Body.IsValid;
}
