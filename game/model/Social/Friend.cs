namespace Grimtread.Model.Social;

public enum FriendRelationship : byte
{
    /// <summary>Asked for, not answered.</summary>
    Pending = 0,

    Friends = 1,
    Removed = 255,
}

/// <summary>Somebody from a player's list of friends. Two of them are equal when they are about the same user.</summary>
public sealed class Friend : IEquatable<Friend>
{
    public int FriendUserId { get; set; }

    /// <summary>Who asked.</summary>
    public int InitiatorUserId { get; set; }

    public string FriendName { get; set; } = string.Empty;

    public FriendRelationship Relationship { get; set; }

    /// <summary>Since when, in global milliseconds.</summary>
    public long RelationshipTime { get; set; }

    public UserStatus? Status { get; set; }

    public static bool operator ==(Friend? a, Friend? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(Friend? a, Friend? b) => !(a == b);

    public bool Equals(Friend? other) => other?.FriendUserId == FriendUserId;

    public override bool Equals(object? obj) => Equals(obj as Friend);

    public override int GetHashCode() => FriendUserId;

    public override string ToString() =>
        $"user id: {FriendUserId}; initiator user id = {InitiatorUserId}; relationship = {Relationship}";
}

/// <summary>
/// The accounts at other services by which a player's friends are found. Their ids also open profiles: no log holds them.
/// </summary>
public sealed class FriendIdentity
{
    /// <summary>0 until the player behind the accounts is found.</summary>
    public int UserId { get; set; }

    public string FacebookId { get; set; } = string.Empty;

    public string GoogleId { get; set; } = string.Empty;

    public string AppleId { get; set; } = string.Empty;

    public bool IsIdentified => UserId > 0;
}
