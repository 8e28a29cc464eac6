using Vek.Network.Dispatch;

namespace Vek.Cloud.Server;

/// <summary>
/// A part of a context's logic. The context finds it in its own fields, or gets it from the <see cref="IContextInitializer"/>, and calls
/// its marked methods on its fiber.
/// </summary>
public interface IContextComponent
{
    /// <summary>Called once, when the component is added. The components after it are not there yet.</summary>
    void Init(BaseContext context);

    /// <summary>The kinds of handlers that this component calls: every member of the context may mark methods for them.</summary>
    IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo>? GetHandlers() => null;
}
