using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Client;

namespace Vek.Toolkit.Battle;

/// <summary>Forwards a local owner's authority to the obstacles that this object pushes.</summary>
public sealed class OwnerColliderProxy : Component
{
    private readonly OwnerClaim _claim = new();

    /// <summary>The controlling owner's ID, or 0.</summary>
    public byte ControlledOwnerId => _claim.OwnerId;

    protected override void OnUpdate() => _claim.Expire();

    protected override void OnTriggerEnter(Collider other) => Touch(other);

    protected override void OnTriggerStay(Collider other) => Touch(other);

    protected override void OnTriggerExit(Collider other) => EndTouch(other);

    protected override void OnContactBegin(Contact contact) => Touch(contact.Other);

    protected override void OnContactStay(Contact contact) => Touch(contact.Other);

    protected override void OnContactEnd(Contact contact) => EndTouch(contact.Other);

    /// <summary>Returns the collider's owner ID if it is this client's player or one of its bots, otherwise 0.</summary>
    private static byte GetMyOwner(Collider other)
    {
        var ownerId = other.Object.GetCharacterBehaviour()?.Owner?.OwnerId ?? 0;
        return OwnerManager.Instance.IsMyOwner(ownerId) ? ownerId : (byte)0;
    }

    private void Touch(Collider other)
    {
        if (GetMyOwner(other) is > 0 and var ownerId)
            _claim.Touch(ownerId);
    }

    private void EndTouch(Collider other)
    {
        if (GetMyOwner(other) is > 0 and var ownerId)
            _claim.Release(ownerId);
    }
}
