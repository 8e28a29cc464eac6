using Vek.Network.Server;

namespace Vek.Cloud.Server;

/// <summary>A hub context where peers authenticate, and to which they return from a group or room.</summary>
public interface INexusContext : IContext;
