namespace Grimtread.Model.Social;

/// <summary>The state of a party invitation, as sent between the inviter and the invited player.</summary>
public enum OperationPartyCode : byte
{
    InviteDenied = 0,
    InviteFailed = 1,
    InvitePartyFull = 2,
    InviteCanceled = 3,
    InviteAccepted = 4,
}
