using Vek.Core.Logging;
using Vek.Core.Registry;
using Vek.Network.Client;
using Vek.Simulation.Messages;
using Vek.Simulation.Owners;

namespace Vek.Simulation.Client;

/// <summary>The client's list of the battle's owners, including the local player.</summary>
public sealed class OwnerManager : BaseManager<OwnerManager>
{
    private readonly OwnerStorage _ownerStorage = new();
    private readonly Predicate<Owner> _isHeroOwner; // cached: the player is looked up every frame

    public OwnerManager()
    {
        _isHeroOwner = IsHeroOwner;
        _ = new NetworkEventObserver<OwnerInfoEvent>(OnOwnerInfoEvent);
    }

    /// <summary>Provides the local player's user ID. Set by the game.</summary>
    public Func<int> HeroUserId { get; set; } = static () => 0;

    /// <summary>The owners, in the order received.</summary>
    public IReadOnlyList<Owner> Owners => _ownerStorage.Owners;

    public Owner? GetOwner(byte ownerId) => _ownerStorage.GetOwner(ownerId);

    public Owner? GetOwner(Predicate<Owner> predicate) => _ownerStorage.GetOwner(predicate);

    /// <summary>Returns the local player's owner, or null.</summary>
    public Owner? GetHeroOwner() => _ownerStorage.GetOwner(_isHeroOwner);

    public bool IsHeroOwner(Owner owner) =>
        owner.HasUserData(OwnerUserData.UniqueIdentifierKey) && owner.GetUserData<int>(OwnerUserData.UniqueIdentifierKey) == HeroUserId();

    /// <summary>Checks whether an owner is the local player or a bot that this client controls.</summary>
    public bool IsMyOwner(byte ownerId) => GetHeroOwner()?.OwnerId == ownerId || BotManager.Instance.IsMyBot(ownerId);

    public void Clear() => _ownerStorage.Clear();

    private void OnOwnerInfoEvent(OwnerInfoEvent e)
    {
        if (Owners.Count > 0)
            Log.Error("Hm, it should be made 2 times a battle");

        foreach (var param in e.Owners.Params)
        {
            var owner = param.Value;
            if (!owner.HasUserData(OwnerUserData.OpponentKey))
                Log.Error("Oops! opponent is null");

            _ownerStorage.AddOwner(owner);
        }
    }
}
