/*
 * Holds one timestamped entry per invited user in the local storage model, where a new invitation
 * replaces the user's older one and so restarts the waiting time.
 */
using Grimtread.Client.Platform.Storage;
using Grimtread.Model.Rules;
using Vek.Core.Time;

namespace Grimtread.Client.Social.Friends;

/// <summary>Remembers whom the player has invited lately. Changes reach the disk with the next save of the local storage.</summary>
public sealed class FriendInvitationHistory
{
    private const int MaxEntries = 101;

    private static List<FriendInvitation> Entries => LocalStorage.Model.FriendInvitationHistory;

    public bool CanInvite(int userId) =>
        Entries.Find(entry => entry.UserId == userId) is not { } last
        || TimeInfo.GlobalTimestamp - last.Timestamp >= GameConfigStorage.ConfigModel.Social.InvitationTimestampLimit;

    public void AddHistory(int userId)
    {
        RemoveHistory(userId);
        Entries.Add(new FriendInvitation { UserId = userId, Timestamp = TimeInfo.GlobalTimestamp });
        // Sorted from old to new, so TakeLast drops the oldest entries beyond 101. This puts a new
        // list into the model; a reference taken earlier goes stale.
        LocalStorage.Model.FriendInvitationHistory = [.. Entries.OrderBy(entry => entry.Timestamp).TakeLast(MaxEntries)];
    }

    public void RemoveHistory(int userId) => Entries.RemoveAll(entry => entry.UserId == userId);
}
