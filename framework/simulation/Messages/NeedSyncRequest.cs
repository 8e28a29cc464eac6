using Vek.Cloud.Messages;
using Vek.Network.GameServer;

namespace Vek.Simulation.Messages;

/// <summary>The client is ready for the battle: the next <see cref="GameInfoEvent"/> tells everything, and all later ones come here too.</summary>
public sealed class NeedSyncRequest() : NetworkRequest<NeedSyncRequest>(RequestCode.Battle.NeedSync);
