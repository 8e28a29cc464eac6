/*
 * Keeps a record for each social window type in the player's saved model and answers claims from
 * it. A request finds its record, or creates it on first use, and the record's NeverShowAgain flag
 * decides whether the claim still counts.
 */
using Grimtread.Model.Messages;
using Grimtread.Model.Popups;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Vek.Cloud.Server;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Popups;

/// <summary>Records which social popups a player has dealt with. A claim succeeds once for each window and grants nothing.</summary>
public sealed class SocialPopupComponent : IContextComponent
{
    public void Init(BaseContext context)
    {
    }

    [RequestHandler(LobbyRequestCode.ClaimSocialPopup)]
    public INetworkResponse OnClaimSocialPopup(INetworkRequest request, IClientPeer peer)
    {
        var claim = (SocialPopupClaimRequest)request;
        var record = GetSocialPopupData(peer.RequireProfile(), claim.PopupType.Value);
        // With the flag clear, a claim answers true and sets the flag, and the same claim again
        // answers false. A request with IsClaimed false answers false and leaves the flag alone.
        var isFirstClaim = claim.IsClaimed.Value && !record.NeverShowAgain;
        record.NeverShowAgain |= isFirstClaim;
        return request.CreateSuccessResponse<SocialPopupClaimResponse>(isFirstClaim);
    }

    private static SaveModel.SocialPopupInfo GetSocialPopupData(Profile profile, SocialPopupConfig.SocialPopupWindowType type)
    {
        // The type comes from the client, so an undefined value must be stopped here, or the code
        // below would add a record for it to the save.
        if (!Enum.IsDefined(type))
            throw new ArgumentOutOfRangeException(nameof(type), type, "Unknown social popup.");

        var records = profile.Save.Model.SocialPopupData;
        var record = records.Find(other => other.WindowType == type);
        if (record == null)
            records.Add(record = new SaveModel.SocialPopupInfo { WindowType = type });
        return record;
    }
}
