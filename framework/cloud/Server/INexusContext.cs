using Vek.Network.Server;

namespace Vek.Cloud.Server;

/// <summary>A context where peers authenticate and to which those return that leave a group or a room.</summary>
public interface INexusContext : IContext;
