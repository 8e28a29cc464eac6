using Grimtread.Server.Players;
using Vek.Cloud.Server;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Lobby.Accounts;

/// <summary>
/// Saves every change of a logged-in player's profile within two seconds, whichever request or component made it. It compares the whole
/// documents, so that no change can be missed.
/// </summary>
public sealed class ProfileSavingComponent : IContextComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    [UpdateHandler(2000)]
    public void SaveChanges() => _context.ForEachPeer(peer => peer.GetProfile()?.StoreChanges());
}
