using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Owners;

/// <summary>Creates a world's owners with IDs from 1, and keeps them for the lifetime of the world.</summary>
public sealed class OwnerSystem : IGameWorldSystem
{
    private readonly OwnerStorage _ownerStorage = new();
    private byte _ownerIdCounter;

    public IReadOnlyList<Owner> Owners => _ownerStorage.Owners;

    public void Init(GameWorld gameWorld)
    {
    }

    public IReadOnlyCollection<HandlerInfo>? GetCustomHandlers() => null;

    /// <summary>Creates an owner, whose team and data the caller then sets. A world can have up to 255.</summary>
    public Owner CreateOwner()
    {
        checked
        {
            _ownerIdCounter++; // an id of 0 would mean "no owner"
        }

        var owner = new Owner(_ownerIdCounter);
        _ownerStorage.AddOwner(owner);
        return owner;
    }

    public Owner? GetOwner(byte ownerId) => _ownerStorage.GetOwner(ownerId);

    public Owner? GetOwner(Predicate<Owner> predicate) => _ownerStorage.GetOwner(predicate);

    public List<Owner> GetOwnersByTeamIndex(int teamIndex) => [.. Owners.Where(owner => owner.TeamIndex == teamIndex)];
}
