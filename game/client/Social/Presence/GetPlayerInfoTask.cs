/*
 * Requests one user's statistics from the lobby server and turns a response without an error into
 * a PlayerInfo.
 */
using Grimtread.Client.Session.Requests;
using Grimtread.Model.Accounts;
using Grimtread.Model.Messages;

namespace Grimtread.Client.Social.Presence;

public sealed class GetPlayerInfoTask(int userId) : LobbyRequestTask<GetPlayerInfoTask, PlayerInfoRequest, PlayerInfoResponse>
{
    /// <summary>The player's statistics, once the task has completed.</summary>
    public PlayerInfo? Info { get; private set; }

    protected override void Fill(PlayerInfoRequest request) => request.UserId.Value = userId;

    protected override bool Accept(PlayerInfoResponse response)
    {
        // On an error Info stays null and the result is false; PlayersInfoManager's success
        // callback relies on Info being set.
        if (!response.HasError)
            Info = new PlayerInfo(response);

        return Info != null;
    }
}
