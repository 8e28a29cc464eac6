using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>A response whose first field says whether the request succeeded.</summary>
/// <typeparam name="T">The response class itself.</typeparam>
public abstract class SuccessResponse<T>(byte operationCode) : NetworkResponse<T>(operationCode)
    where T : SuccessResponse<T>
{
    public readonly BoolParam IsSuccessful = new();
}

/// <summary>
/// The response to a claim. It doesn't contain the reward: that goes to the player's profile, and unopened rewards arrive with the next
/// <see cref="ShowPopupsEvent"/>.
/// </summary>
/// <typeparam name="T">The response class itself.</typeparam>
public abstract class RewardsResponse<T>(byte operationCode) : SuccessResponse<T>(operationCode)
    where T : RewardsResponse<T>;
