namespace Vek.Cloud.Server;

/// <summary>Defines the contexts and components of a server.</summary>
public interface IContextInitializer
{
    /// <summary>Creates, initializes and starts the server's initial contexts.</summary>
    void InitializeContextStorage(ContextStorage storage);

    /// <summary>Called while each context initializes. Call <see cref="BaseContext.AddCustomComponent"/> here.</summary>
    void InitializeContext(BaseContext context);
}
