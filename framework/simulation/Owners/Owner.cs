namespace Vek.Simulation.Owners;

/// <summary>One side of a battle that controls characters and fires: a player or a bot.</summary>
public sealed class Owner(byte ownerId)
{
    private readonly Dictionary<int, object> _userData = [];

    public byte OwnerId { get; } = ownerId;

    public byte TeamIndex { get; set; }

    /// <summary>What the game knows about this owner. It travels to the clients: a value must be of a kind that messages carry.</summary>
    public IReadOnlyDictionary<int, object> UserData => _userData;

    public void SetUserData(int key, object value) => _userData[key] = value;

    public bool HasUserData(int key) => _userData.ContainsKey(key);

    /// <summary>The default of T when there is nothing under the key. A value of another type fails.</summary>
    public T? GetUserData<T>(int key) => _userData.TryGetValue(key, out var value) ? (T)value : default;
}
