using Grimtread.Model.MatchMaking;
using Grimtread.Model.Play;
using Vek.Cloud.Rooms;
using Vek.Core.Registry;

namespace Grimtread.Client.Session.MatchMaking;

/// <summary>Holds the running battle that the lobby server offered at the login.</summary>
public sealed class RejoinManager : StaticSingleton<RejoinManager>
{
    public RoomPassport? RoomPassport { get; private set; }

    public MatchConfig? MatchConfig { get; private set; }

    /// <summary>True from a rejoin that was given up until the lobby is reached: the next login declines the offer.</summary>
    public bool IsSkipRejoin { get; private set; }

    public bool IsRejoin => RoomPassport != null && MatchConfig != null;

    public void Configurate(RoomPassport? passport, MatchConfig? config)
    {
        if (!PlayConfigStorage.PlayConfig.SkipReconnect && passport is not { IsOfflineMode: true } && !IsSkipRejoin)
            (RoomPassport, MatchConfig) = (passport, config);
    }

    public void SkipRejoin() => (RoomPassport, MatchConfig, IsSkipRejoin) = (null, null, true);

    public void Reset() => (RoomPassport, MatchConfig, IsSkipRejoin) = (null, null, false);
}
