using Vek.Network.Dispatch;

namespace Vek.Cloud.Server;

/// <summary>
/// A part of a context's logic, discovered in the context's fields or added by the <see cref="IContextInitializer"/>. Its attributed
/// methods run on the context's fiber.
/// </summary>
public interface IContextComponent
{
    /// <summary>Called once when the component is added. Later components have not been added yet.</summary>
    void Init(BaseContext context);

    /// <summary>
    /// Returns the handler kinds that this component raises. The context and all its components can subscribe to them by attribute.
    /// </summary>
    IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo>? GetHandlers() => null;
}
