/*
 * Fixes one queue name per channel type, so that senders and consumers reach the same queue by
 * creating the type instead of repeating its string.
 */
using Vek.Network.Service;

namespace Grimtread.Server.Contracts;

public sealed class DocumentChannel() : BaseServiceChannel("document", ServiceChannelType.Queue);

public sealed class MasterChannel() : BaseServiceChannel("master", ServiceChannelType.Queue);

public sealed class MatchMakingChannel() : BaseServiceChannel("match_making", ServiceChannelType.Queue);

public sealed class PartyChannel() : BaseServiceChannel("party", ServiceChannelType.Queue);

public sealed class ProfileChannel() : BaseServiceChannel("profile", ServiceChannelType.Queue);
