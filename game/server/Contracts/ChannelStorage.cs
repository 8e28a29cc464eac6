using Vek.Network.Service;

namespace Grimtread.Server.Contracts;

/// <summary>The channels that each kind of process consumes in addition to its private one.</summary>
public static class ChannelStorage
{
    public static IReadOnlyList<IServiceChannel> ServerChannels { get; } = [];

    public static IReadOnlyList<IServiceChannel> MatchMakingChannels { get; } = [new MatchMakingChannel()];

    public static IReadOnlyList<IServiceChannel> SocialChannels { get; } = [new PartyChannel()];

    /// <summary>The backend's channels: those of every service.</summary>
    public static IReadOnlyList<IServiceChannel> BackendChannels { get; } =
        [.. MatchMakingChannels, .. SocialChannels, new DocumentChannel(), new MasterChannel(), new ProfileChannel()];
}
