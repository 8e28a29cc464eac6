using System.Reflection;
using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Service;

/// <summary>
/// Serializes server-to-server operations to frames and back. Register all messages at startup; afterwards it is thread-safe.
/// </summary>
public static class ServiceOperationFactory
{
    // Kind and code.
    private const int MinLength = 2;

    private static readonly HashSet<Assembly> Modules = [];
    private static readonly CreateServiceEventDelegate?[] EventCreators = new CreateServiceEventDelegate?[byte.MaxValue + 1];
    private static readonly CreateServiceRequestDelegate?[] RequestCreators = new CreateServiceRequestDelegate?[byte.MaxValue + 1];
    private static readonly CreateServiceResponseDelegate?[] ResponseCreators = new CreateServiceResponseDelegate?[byte.MaxValue + 1];

    public delegate IServiceEvent CreateServiceEventDelegate();

    public delegate IServiceRequest CreateServiceRequestDelegate();

    public delegate IServiceResponse CreateServiceResponseDelegate();

    /// <summary>Registers all service message classes of an assembly. Repeated calls for the same assembly are ignored.</summary>
    public static void Init(Assembly module)
    {
        if (!Modules.Add(module))
            return;

        foreach (var type in module.GetTypes())
        {
            if (type.IsAbstract || type.BaseType is not { IsGenericType: true } baseType)
                continue;

            if (baseType.IsAssignableTo(typeof(IServiceEvent)))
                RegisterEvent(CodeOf(baseType), CreatorOf<CreateServiceEventDelegate>(baseType));
            else if (baseType.IsAssignableTo(typeof(IServiceResponse)))
                RegisterResponse(CodeOf(baseType), CreatorOf<CreateServiceResponseDelegate>(baseType));
            else if (baseType.IsAssignableTo(typeof(IServiceRequest)))
                RegisterRequest(CodeOf(baseType), CreatorOf<CreateServiceRequestDelegate>(baseType));
        }
    }

    public static void RegisterEvent(byte operationCode, CreateServiceEventDelegate creator) => EventCreators[operationCode] = creator;

    public static void RegisterRequest(byte operationCode, CreateServiceRequestDelegate creator) =>
        RequestCreators[operationCode] = creator;

    public static void RegisterResponse(byte operationCode, CreateServiceResponseDelegate creator) =>
        ResponseCreators[operationCode] = creator;

    /// <summary>Appends an operation's frame. If it doesn't fit, logs an error, leaves the writer unchanged and returns false.</summary>
    public static bool Serialize(IWriter writer, IServiceOperation operation)
    {
        var start = OperationFrame<ServiceOperationType>.Begin(writer);
        try
        {
            writer.Write(operation.OperationCode);
            operation.Serialize(writer);
        }
        catch
        {
            writer.Rewind(start);
            throw;
        }

        if (OperationFrame<ServiceOperationType>.TryFinish(writer, start, operation.Type))
            return true;

        Log.Error($"service operation :: {operation.GetType().Name} with code {operation.OperationCode} does not fit a message"
            + $" that already holds {writer.Position} bytes");
        return false;
    }

    /// <summary>Whether an operation fits a message of its own. Logs an error if it doesn't.</summary>
    public static bool FitsMessage(IServiceOperation operation) =>
        Serialize(DataWriter.GetBinaryWriter(NetworkConfig.MessageMaxSize), operation);

    /// <summary>Reads the next operation, or returns null for a rejected frame. Throws if the body is truncated.</summary>
    public static IServiceOperation? Deserialize(IReader reader)
    {
        if (!OperationFrame<ServiceOperationType>.TryRead(reader, MinLength, out var frame))
            return null;

        byte code = 0;
        reader.Read(ref code);
        var operation = Create(frame.Kind, code);
        if (operation == null)
        {
            // Not an error: servers also receive messages that only other servers handle.
            var kind = frame.Kind.ToString().ToLowerInvariant();
            Log.Info($"Service {kind} received with operation code = {code}, but no handler found for it");
            frame.Skip(reader);
            return null;
        }

        using (frame.Confine(reader))
            operation.Deserialize(reader);

        return frame.IsReadToEnd(reader, code) ? operation : null;
    }

    /// <summary>Creates the response for a request, addressed to the requester. Returns null if no response class is registered.</summary>
    public static IServiceResponse? CreateResponse(IServiceRequest request)
    {
        var response = ResponseCreators[request.OperationCode]?.Invoke();
        if (response == null)
        {
            Log.Error("No response created for operation code " + request.OperationCode);
            return null;
        }

        response.IsHolded = false;
        response.TemporaryIdentifier = request.TemporaryIdentifier;
        response.Channel = request.ResponseChannel;
        return response;
    }

    private static IServiceOperation? Create(ServiceOperationType type, byte code) => type switch
    {
        ServiceOperationType.Request => RequestCreators[code]?.Invoke(),
        ServiceOperationType.Response => ResponseCreators[code]?.Invoke(),
        ServiceOperationType.Event => EventCreators[code]?.Invoke(),
        _ => throw new InvalidDataException("Unknown network operation type = " + type),
    };

    private static byte CodeOf(Type baseType) => CreatorOf<Func<IServiceOperation>>(baseType)().OperationCode;

    // The generic base class's static Create method instantiates its type argument.
    private static TDelegate CreatorOf<TDelegate>(Type baseType)
        where TDelegate : Delegate =>
        baseType.GetMethod("Create", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!
            .CreateDelegate<TDelegate>();
}
