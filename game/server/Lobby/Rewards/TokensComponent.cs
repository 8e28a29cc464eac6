/*
 * Clears the regular tokens after a peer's login has completed, and sets a flag in the saved
 * player data so that later logins skip the step.
 */
using Grimtread.Server.Players;
using Vek.Cloud.Server;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Rewards;

/// <summary>Resets a profile's regular tokens once.</summary>
public sealed class TokensComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }

    [PostAuthCompletedHandler]
    public void MigrateRegularBox(IClientPeer peer)
    {
        // A peer without a profile fails this pattern too.
        if (peer.GetProfile() is not { Save.Model.PlayerData: { IsRegularLobbyBoxMigrated: false } player } profile)
            return;
        profile.GameInventory.ResetRegularTokens();
        player.IsRegularLobbyBoxMigrated = true;
    }
}
