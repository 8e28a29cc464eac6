namespace Vek.Cloud.Server;

/// <summary>Decides what a server consists of.</summary>
public interface IContextInitializer
{
    /// <summary>Creates, initialises and starts the contexts that the server begins with.</summary>
    void InitializeContextStorage(ContextStorage storage);

    /// <summary>Called for every context while it initialises: the time for <see cref="BaseContext.AddCustomComponent"/>.</summary>
    void InitializeContext(BaseContext context);
}
