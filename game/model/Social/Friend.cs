namespace Grimtread.Model.Social;

public enum FriendRelationship : byte
{
    /// <summary>Requested, but not answered yet.</summary>
    Pending = 0,

    Friends = 1,
    Removed = 255,
}

/// <summary>An entry of a player's friend list. Entries are equal if their user ids are.</summary>
public sealed class Friend : IEquatable<Friend>
{
    public int FriendUserId { get; set; }

    /// <summary>The user who sent the friend request.</summary>
    public int InitiatorUserId { get; set; }

    public string FriendName { get; set; } = string.Empty;

    public FriendRelationship Relationship { get; set; }

    /// <summary>When the relationship began, in global milliseconds.</summary>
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

/// <summary>The social accounts by which a player's friends are found. Their ids are login secrets: never log them.</summary>
public sealed class FriendIdentity
{
    /// <summary>The user id; 0 until the accounts' player has been found.</summary>
    public int UserId { get; set; }

    public string FacebookId { get; set; } = string.Empty;

    public string GoogleId { get; set; } = string.Empty;

    public string AppleId { get; set; } = string.Empty;

    public bool IsIdentified => UserId > 0;
}
