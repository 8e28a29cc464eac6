namespace Grimtread.Model.Social;

/// <summary>The outcome of an outgoing party invitation.</summary>
public enum InvitePartyResult
{
    Canceled = 0,
    Denied = 1,
    Joined = 2,
    Failed = 3,
}
