using Grimtread.Model.Messages;

namespace Grimtread.Client.Session.Requests;

/// <summary>Claims the gold of one level of the trophy road.</summary>
public sealed class ClaimTrophyGoldTask(int level)
    : ConfirmedRequestTask<ClaimTrophyGoldTask, ClaimTrophyGoldRequest, ClaimTrophyGoldResponse>
{
    protected override void Fill(ClaimTrophyGoldRequest request) => request.Level.Value = level;
}
