namespace Vek.Simulation.Owners;

/// <summary>A battle participant that controls characters: a player or a bot.</summary>
public sealed class Owner(byte ownerId)
{
    private readonly Dictionary<int, object> _userData = [];

    public byte OwnerId { get; } = ownerId;

    public byte TeamIndex { get; set; }

    /// <summary>
    /// Game-specific data about this owner. It is sent to clients, so the values must be of types that messages can serialize.
    /// </summary>
    public IReadOnlyDictionary<int, object> UserData => _userData;

    public void SetUserData(int key, object value) => _userData[key] = value;

    public bool HasUserData(int key) => _userData.ContainsKey(key);

    /// <summary>Returns the value for a key, or the default if it is missing. Throws if the value has a different type.</summary>
    public T? GetUserData<T>(int key) => _userData.TryGetValue(key, out var value) ? (T)value : default;
}
