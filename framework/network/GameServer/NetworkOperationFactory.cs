using System.Reflection;
using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.GameServer;

/// <summary>
/// Serializes client-server operations to frames and back. Register all messages at startup, before the first peer exists; afterwards it is
/// thread-safe.
/// </summary>
public static class NetworkOperationFactory
{
    // Kind, code and counter.
    private const int MinLength = 4;

    // Length, kind and code.
    private const int CounterOffset = 6;

    private static readonly HashSet<Assembly> Modules = [];
    private static readonly CreateEventDelegate?[] EventCreators = new CreateEventDelegate?[byte.MaxValue + 1];
    private static readonly CreateRequestDelegate?[] RequestCreators = new CreateRequestDelegate?[byte.MaxValue + 1];
    private static readonly CreateResponseDelegate?[] ResponseCreators = new CreateResponseDelegate?[byte.MaxValue + 1];

    public delegate INetworkEvent CreateEventDelegate();

    public delegate INetworkRequest CreateRequestDelegate();

    public delegate INetworkResponse CreateResponseDelegate();

    /// <summary>Registers all message classes of an assembly. Repeated calls for the same assembly are ignored.</summary>
    public static void Init(Assembly module)
    {
        if (!Modules.Add(module))
            return;

        foreach (var type in module.GetTypes())
        {
            if (type.IsAbstract || type.IsDefined(typeof(IgnoreRegistrationAttribute)))
                continue;

            if (type.BaseType is not { IsGenericType: true } baseType)
                continue;

            if (baseType.IsAssignableTo(typeof(INetworkEvent)))
                RegisterEvent(CodeOf(type), CreatorOf<CreateEventDelegate>(type));
            else if (baseType.IsAssignableTo(typeof(INetworkResponse)))
                RegisterResponse(CodeOf(type), CreatorOf<CreateResponseDelegate>(type));
            else if (baseType.IsAssignableTo(typeof(INetworkRequest)))
                RegisterRequest(CodeOf(type), CreatorOf<CreateRequestDelegate>(type));
        }
    }

    /// <summary>
    /// Registers an event factory, replacing any for the same code. Requests, responses and events have separate code spaces.
    /// </summary>
    public static void RegisterEvent(byte operationCode, CreateEventDelegate creator) => EventCreators[operationCode] = creator;

    public static void RegisterRequest(byte operationCode, CreateRequestDelegate creator) => RequestCreators[operationCode] = creator;

    public static void RegisterResponse(byte operationCode, CreateResponseDelegate creator) => ResponseCreators[operationCode] = creator;

    /// <summary>Appends an operation's frame. If it doesn't fit, logs an error, leaves the writer unchanged and returns false.</summary>
    public static bool Serialize(IWriter writer, INetworkOperation operation) =>
        Serialize(writer, operation, operation.OperationCounter);

    /// <inheritdoc cref="Serialize(IWriter, INetworkOperation)"/>
    /// <param name="counter">Written instead of the operation's own counter, because several senders may share the operation.</param>
    public static bool Serialize(IWriter writer, INetworkOperation operation, short counter)
    {
        if (TrySerialize(writer, operation, counter))
            return true;

        Log.Error($"network operation :: {operation.GetType().Name} with code {operation.OperationCode} does not fit a message"
            + $" that already holds {writer.Position} bytes");
        return false;
    }

    /// <summary>Appends an operation's frame without logging on overflow, for senders that flush the writer and retry.</summary>
    public static bool TrySerialize(IWriter writer, INetworkOperation operation, short counter)
    {
        var start = OperationFrame<NetworkOperationType>.Begin(writer);
        try
        {
            writer.Write(operation.OperationCode);
            writer.Write(counter);
            operation.Serialize(writer);
        }
        catch
        {
            writer.Rewind(start); // the operations before it still go out
            throw;
        }

        return OperationFrame<NetworkOperationType>.TryFinish(writer, start, operation.Type);
    }

    /// <summary>Appends an already serialized frame with another counter. Returns false if it doesn't fit.</summary>
    internal static bool TryCopy(BinaryCacheWriter writer, ReadOnlySpan<byte> frame, short counter)
    {
        if (!writer.CanWrite(frame.Length))
            return false;

        writer.Write(frame[..CounterOffset]);
        writer.Write(counter);
        writer.Write(frame[(CounterOffset + sizeof(short))..]);
        return true;
    }

    /// <summary>
    /// Reads the next operation, which the caller must release. Returns null for a rejected frame, leaving the reader at the next frame, or
    /// at the end if that can't be located. Throws on a malformed request or response body; the remaining data is then lost.
    /// </summary>
    public static INetworkOperation? Deserialize(IReader reader)
    {
        if (!OperationFrame<NetworkOperationType>.TryRead(reader, MinLength, out var frame))
            return null;

        byte code = 0;
        short counter = 0;
        reader.Read(ref code);
        reader.Read(ref counter);

        var operation = Create(frame.Kind, code);
        if (operation == null)
        {
            Log.PeerError($"{frame.Kind} received with operation code = {code}, but no handler found for it");
            frame.Skip(reader);
            return null;
        }

        if (operation is INetworkRequest { MaxLength: var maxLength } && frame.Length > maxLength)
        {
            Log.PeerError($"{operation.GetType().Name} of {frame.Length} bytes is refused: the limit is {maxLength}");
            operation.Release();
            frame.Skip(reader);
            return null;
        }

        operation.OperationCounter = counter;
        var isComplete = false;
        try
        {
            using (frame.Confine(reader))
                operation.Deserialize(reader);

            isComplete = frame.IsReadToEnd(reader, code);
        }
        catch (Exception ex) when (operation is INetworkEvent)
        {
            ReportBrokenEvent(ex, code, reader);
            frame.Skip(reader);
        }
        finally
        {
            if (!isComplete)
                operation.Release();
        }

        return isComplete ? operation : null;
    }

    /// <summary>Creates the response for a request, with the same request ID. Returns null if no response class is registered.</summary>
    public static INetworkResponse? CreateResponse(INetworkRequest request)
    {
        var response = ResponseCreators[request.OperationCode]?.Invoke();
        if (response == null)
        {
            Log.Error("No response created for operation code " + request.OperationCode);
            return null;
        }

        response.IsHeld = false;
        response.TemporaryIdentifier = request.TemporaryIdentifier;
        return response;
    }

    private static INetworkOperation? Create(NetworkOperationType type, byte code) => type switch
    {
        NetworkOperationType.Request => RequestCreators[code]?.Invoke(),
        NetworkOperationType.Response => ResponseCreators[code]?.Invoke(),
        NetworkOperationType.Event => EventCreators[code]?.Invoke(),
        NetworkOperationType.Ping => new PingOperation(),
        NetworkOperationType.Encryption => new LetsEncryptOperation(),
        NetworkOperationType.Handshake => new HandShakeOperation(),
        _ => throw new InvalidDataException("Unknown network operation type = " + type),
    };

    // The data can contain credentials and sessions, and client logs get emailed, so dump it only for developers.
    private static void ReportBrokenEvent(Exception ex, byte code, IReader reader)
    {
        var data = NetworkConfig.IsDataDumpEnabled ? reader.ToString() : $"{reader.Position + reader.Remaining} bytes";
        Log.Error($"Deserialize exception {LogText.Escape(ex.Message, LogText.MaxDetailLength)} \n Event = {code} \n data = {data}");
    }

    private static byte CodeOf(Type type)
    {
        var sample = CreatorOf<Func<INetworkOperation>>(type)();
        var code = sample.OperationCode;
        sample.Release();
        return code;
    }

    private static TDelegate CreatorOf<TDelegate>(Type type)
        where TDelegate : Delegate =>
        typeof(NetworkPool).GetMethod(nameof(NetworkPool.GetOperation))!.MakeGenericMethod(type).CreateDelegate<TDelegate>();
}
