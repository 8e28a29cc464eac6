namespace Vek.Simulation.Owners;

/// <summary>A battle's owners, in insertion order. If IDs are duplicated, lookups return the first.</summary>
public sealed class OwnerStorage
{
    private readonly List<Owner> _owners = [];

    public IReadOnlyList<Owner> Owners => _owners;

    public void AddOwner(Owner owner) => _owners.Add(owner);

    public Owner? GetOwner(byte ownerId)
    {
        foreach (var owner in _owners)
        {
            if (owner.OwnerId == ownerId)
                return owner;
        }

        return null;
    }

    public Owner? GetOwner(Predicate<Owner> predicate) => _owners.Find(predicate);

    public void Clear() => _owners.Clear();
}
