namespace Grimtread.Model.Social;

public enum PartyRole
{
    Alone = 0,
    Leader = 1,
    Member = 2,
}

/// <summary>Players who go into battles together.</summary>
public sealed class Party
{
    public long PartyId { get; set; }

    public int LeaderUserId { get; set; }

    /// <summary>Increases with every change, so that a client can ignore updates that arrive out of order.</summary>
    public int ChangeIndex { get; set; }

    public byte MaxSize { get; set; }

    /// <summary>The members' user ids.</summary>
    public List<int> Members { get; set; } = [];

    public List<UserStatus> Statuses { get; set; } = [];

    public bool IsUserExist(int userId) => Members?.Contains(userId) == true;
}

/// <summary>The party that a user belongs to.</summary>
public sealed class PartyProfile
{
    public static PartyProfile Default => new();

    /// <summary>The party's id; 0 without a party.</summary>
    public long PartyId { get; set; }
}
