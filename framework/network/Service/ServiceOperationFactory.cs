using System.Reflection;
using Vek.Core.Logging;
using Vek.Network.TransmitProtocol;

namespace Vek.Network.Service;

/// <summary>
/// Frames the operations between servers and turns frames back into them. Filled at start-up; then it may be used from any thread.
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

    /// <summary>Registers every service message class of a module. Each module is read once.</summary>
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

    /// <summary>
    /// Appends the operation's frame. One that is too large for the writer is reported and leaves no trace in it; then the result is false.
    /// </summary>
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

    /// <summary>The operation of the next frame, or nothing when the frame was refused. Throws when the body breaks off.</summary>
    public static IServiceOperation? Deserialize(IReader reader)
    {
        if (!OperationFrame<ServiceOperationType>.TryRead(reader, MinLength, out var frame))
            return null;

        byte code = 0;
        reader.Read(ref code);
        var operation = Create(frame.Kind, code);
        if (operation == null)
        {
            // Every server hears what some servers understand: no error.
            var kind = frame.Kind.ToString().ToLowerInvariant();
            Log.Info($"Service {kind} received with operation code = {code}, but no handler found for it");
            frame.Skip(reader);
            return null;
        }

        using (frame.Confine(reader))
            operation.Deserialize(reader);

        return frame.IsReadToEnd(reader, code) ? operation : null;
    }

    /// <summary>The response that belongs to a request, addressed to the requester; nothing when there is no such class.</summary>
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

    // The base class makes objects of the class that it was given as its own type.
    private static TDelegate CreatorOf<TDelegate>(Type baseType)
        where TDelegate : Delegate =>
        baseType.GetMethod("Create", BindingFlags.Public | BindingFlags.Static | BindingFlags.FlattenHierarchy)!
            .CreateDelegate<TDelegate>();
}
