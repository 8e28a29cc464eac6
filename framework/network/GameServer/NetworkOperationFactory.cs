using System.Reflection;
using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.GameServer;

/// <summary>
/// Frames the operations between client and server and turns frames back into them. Filled at start-up, before the first peer exists; then
/// it may be used from any thread.
/// </summary>
public static class NetworkOperationFactory
{
    // Kind, code and counter.
    private const int MinLength = 4;

    private static readonly HashSet<Assembly> Modules = [];
    private static readonly CreateEventDelegate?[] EventCreators = new CreateEventDelegate?[byte.MaxValue + 1];
    private static readonly CreateRequestDelegate?[] RequestCreators = new CreateRequestDelegate?[byte.MaxValue + 1];
    private static readonly CreateResponseDelegate?[] ResponseCreators = new CreateResponseDelegate?[byte.MaxValue + 1];

    public delegate INetworkEvent CreateEventDelegate();

    public delegate INetworkRequest CreateRequestDelegate();

    public delegate INetworkResponse CreateResponseDelegate();

    /// <summary>Registers every message class of a module. Each module is read once.</summary>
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

    /// <summary>Requests, responses and events each have their own codes. The class registered last for a code keeps it.</summary>
    public static void RegisterEvent(byte operationCode, CreateEventDelegate creator) => EventCreators[operationCode] = creator;

    public static void RegisterRequest(byte operationCode, CreateRequestDelegate creator) => RequestCreators[operationCode] = creator;

    public static void RegisterResponse(byte operationCode, CreateResponseDelegate creator) => ResponseCreators[operationCode] = creator;

    /// <summary>
    /// Appends the operation's frame. One that is too large for the writer is reported and leaves no trace in it; then the result is false.
    /// </summary>
    public static bool Serialize(IWriter writer, INetworkOperation operation) =>
        Serialize(writer, operation, operation.OperationCounter);

    /// <inheritdoc cref="Serialize(IWriter, INetworkOperation)"/>
    /// <param name="counter">Goes into the frame in place of the operation's own, which many senders may share.</param>
    public static bool Serialize(IWriter writer, INetworkOperation operation, short counter)
    {
        if (TrySerialize(writer, operation, counter))
            return true;

        Log.Error($"network operation :: {operation.GetType().Name} with code {operation.OperationCode} does not fit a message"
            + $" that already holds {writer.Position} bytes");
        return false;
    }

    /// <summary>The same without a report, for senders that empty the writer and try again.</summary>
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

    /// <summary>
    /// The operation of the next frame, or nothing when the frame was refused; then the reader stands at the next one, or at the end when
    /// there is no telling where that is. The receiver releases the operation. Throws when the body of a request or response is broken;
    /// then the rest of the data is lost.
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
            Log.Error($"{frame.Kind} received with operation code = {code}, but no handler found for it");
            frame.Skip(reader);
            return null;
        }

        var isWhole = false;
        try
        {
            using (frame.Confine(reader))
                operation.Deserialize(reader);

            isWhole = frame.IsReadToEnd(reader, code);
        }
        catch (Exception ex) when (operation is INetworkEvent)
        {
            ReportBrokenEvent(ex, code, reader);
            frame.Skip(reader);
        }
        finally
        {
            if (!isWhole)
                operation.Release();
        }

        operation.OperationCounter = counter;
        return isWhole ? operation : null;
    }

    /// <summary>The response that belongs to a request, carrying its identifier; nothing when there is no such class.</summary>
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

    // The data holds passports and sessions, and a client's log travels by mail: only developers see it.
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
