/*
 * Sends a list of friend identities to the lobby server and collects the ones that come back.
 * Accept treats the answer as good only if it has as many entries as were requested.
 */
using Grimtread.Client.Session.Requests;
using Grimtread.Model.Messages;
using Grimtread.Model.Social;
using Vek.Core.Logging;

namespace Grimtread.Client.Unplaced.Requests;

/// <summary>Finds the game accounts behind accounts at other services.</summary>
public sealed class IdentifyFriendsTask(List<FriendIdentity> requested)
    : LobbyRequestTask<IdentifyFriendsTask, IdentityFriendsRequest, IdentityFriendsResponse>
{
    /// <summary>The identities as the server returned them, with their user ids.</summary>
    public List<FriendIdentity> Identities { get; } = [];

    protected override bool HasIncreasedTimeout => true;

    /// <summary>
    /// Each id becomes one identity in the same order, duplicates included, so the expected count
    /// equals the number of ids passed in.
    /// </summary>
    public static IdentifyFriendsTask CreateForFacebook(List<string> facebookIds) =>
        new(facebookIds.ConvertAll(id => new FriendIdentity { FacebookId = id }));

    protected override void Fill(IdentityFriendsRequest request) => request.Friends.SetValues(requested);

    protected override bool Accept(IdentityFriendsResponse response)
    {
        // The answers are stored before the check, so Identities may be filled even when the
        // response is rejected. Read it after success.
        Identities.AddRange(response.Friends.Params.Select(identity => identity.Value));
        // Only the counts are compared; whether an entry matches the requested one at its position
        // isn't checked.
        if (Identities.Count == requested.Count)
            return true;

        Log.Error($"friends :: identity task failed case returned size ( {Identities.Count} ) != requested size ( {requested.Count} )");
        return false;
    }

    protected override void OnNoResponse() => Log.Error("friends :: identity task request failed");
}
