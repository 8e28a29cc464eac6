/*
 * Carries a battle's owners and bots to clients in two events, each an array of entries. An owner
 * entry converts between an Owner and the params that are sent: assigning Value copies the ID,
 * team index and user data into them, and reading it builds an owner from them. A bot entry holds
 * just an owner ID.
 */
using Vek.Cloud.Messages;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Owners;

namespace Vek.Simulation.Messages;

/// <summary>Sends the list of the battle's owners.</summary>
public sealed class OwnerInfoEvent() : NetworkEvent<OwnerInfoEvent>(EventCode.Battle.OwnerInfo)
{
    public readonly ArrayParam<OwnerParam> Owners = new(byte.MaxValue);
}

public sealed class OwnerParam : ParamsCollection
{
    private readonly ByteParam _ownerId = new();
    private readonly ByteParam _teamIndex = new();
    private readonly DictionaryParam<IntParam, UniversalParam> _userData = new(byte.MaxValue);

    /// <summary>The owner, as a new object on each read.</summary>
    public Owner Value
    {
        // Setting the team index on the returned owner leaves the message unchanged until Value is
        // assigned again.
        get
        {
            var owner = new Owner(_ownerId.Value) { TeamIndex = _teamIndex.Value };
            foreach (var (key, value) in _userData.Params)
                owner.SetUserData(key.Value, value.Value!);

            return owner;
        }

        set
        {
            _ownerId.Value = value.OwnerId;
            _teamIndex.Value = value.TeamIndex;
            // Entries of an earlier assignment must go first, or a reused param would mix two
            // owners' data.
            _userData.Cleanup();
            foreach (var (key, data) in value.UserData)
                _userData.Add(new IntParam { Value = key }, new UniversalParam { Value = data });
        }
    }
}

/// <summary>Sends the complete list of bots that the receiving client now controls.</summary>
public sealed class BotInfoEvent() : NetworkEvent<BotInfoEvent>(EventCode.Battle.BotInfo)
{
    public readonly ArrayParam<BotInfoParam> Bots = new(byte.MaxValue);
}

public sealed class BotInfoParam : ParamsCollection
{
    public readonly IntParam OwnerId = new();
}
