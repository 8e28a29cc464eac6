using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.GameServer;

/// <summary>Base class of responses. Declared like a <see cref="NetworkRequest{T}"/>, with the operation code of its request.</summary>
/// <typeparam name="T">The response class itself.</typeparam>
public abstract class NetworkResponse<T> : NetworkMessage, INetworkResponse
    where T : NetworkResponse<T>
{
    private readonly ByteParam _temporaryIdentifier = new();
    private readonly ByteParam _errorCode = new(isOptional: true);

    protected NetworkResponse(byte operationCode)
        : base(operationCode)
    {
        AddParam(_temporaryIdentifier);
        AddParam(_errorCode);
        DeclaredParams.AddTo(Body, this, typeof(NetworkResponse<T>));
    }

    public override NetworkOperationType Type => NetworkOperationType.Response;

    public byte TemporaryIdentifier
    {
        get => _temporaryIdentifier.Value;
        set => _temporaryIdentifier.Value = value;
    }

    public bool IsHeld { get; set; }

    public bool HasError => _errorCode.ValueOrDefault != GameServer.ErrorCode.NoError;

    public byte ErrorCode
    {
        get => _errorCode.Value;
        set => _errorCode.Value = value;
    }

    /// <summary>An error response has no values: its required parameters are written as their defaults, which is not logged.</summary>
    public override void Serialize(IWriter writer)
    {
        if (!HasError)
        {
            base.Serialize(writer);
            return;
        }

        using (LogBudget.Mute())
            base.Serialize(writer);
    }

    private protected override string DescribeLoss() => "Didn't return to pool " + GetType().Name;
}
