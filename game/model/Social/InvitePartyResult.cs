namespace Grimtread.Model.Social;

/// <summary>How an outgoing party invitation ended.</summary>
public enum InvitePartyResult
{
    Canceled = 0,
    Denied = 1,
    Joined = 2,
    Failed = 3,
}
