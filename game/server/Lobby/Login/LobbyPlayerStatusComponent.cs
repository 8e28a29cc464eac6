/*
 * Periodically registers each peer that has a profile under the status matching its current state.
 */
using Grimtread.Model.Social;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Social;
using Vek.Cloud.Server;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Lobby.Login;

/// <summary>Refreshes the presence of every logged-in player, which the backend would otherwise age out.</summary>
public sealed class LobbyPlayerStatusComponent : IContextComponent
{
    private BaseContext _context = null!;
    private IUserStatusComponent _status = null!;

    public void Init(BaseContext context)
    {
        _context = context;
        _status = context.GetComponent<IUserStatusComponent>()!;
    }

    [UpdateHandler(7500)]
    public void Update() => _context.ForEachPeer(peer =>
    {
        // The flag is read on each pass, so a player on the way to battle is not put back to
        // LobbyOnline; peers still without a profile are skipped.
        if (peer.GetProfile() is { } profile)
            _status.Register(profile.Actor, profile.ProcessedToBattle ? OnlineStatus.MatchMaking : OnlineStatus.LobbyOnline);
    });
}
