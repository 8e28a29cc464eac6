using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Messages;

/// <summary>Says first of all whether it was done.</summary>
/// <typeparam name="T">The response class itself.</typeparam>
public abstract class SuccessResponse<T>(byte operationCode) : NetworkResponse<T>(operationCode)
    where T : SuccessResponse<T>
{
    public readonly BoolParam IsSuccessful = new();
}

/// <summary>
/// Answers a claim. The reward is not in it: it goes to the player's profile, and what is still unopened comes with the next
/// <see cref="ShowPopupsEvent"/>.
/// </summary>
/// <typeparam name="T">The response class itself.</typeparam>
public abstract class RewardsResponse<T>(byte operationCode) : SuccessResponse<T>(operationCode)
    where T : RewardsResponse<T>;
