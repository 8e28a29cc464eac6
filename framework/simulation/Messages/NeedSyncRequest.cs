using Vek.Cloud.Messages;
using Vek.Network.GameServer;

namespace Vek.Simulation.Messages;

/// <summary>Signals that the client is ready for updates. The next <see cref="GameInfoEvent"/> contains the full state.</summary>
public sealed class NeedSyncRequest() : NetworkRequest<NeedSyncRequest>(RequestCode.Battle.NeedSync);
