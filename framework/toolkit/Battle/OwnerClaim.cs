using Vek.Core.Time;
using Vek.Simulation.Client;

namespace Vek.Toolkit.Battle;

/// <summary>
/// Tracks which owner is pushing an object: the first to touch it, until contact ends. A claim by one of this client's owners also expires
/// after a second without contact, because a contact's end event can be missed.
/// </summary>
internal sealed class OwnerClaim
{
    private const long Timeout = 1000; // milliseconds

    private readonly Stopwatch _controlTimer = Stopwatch.StartNew();

    /// <summary>The claiming owner's ID, or 0.</summary>
    public byte OwnerId { get; set; }

    public void Touch(byte ownerId)
    {
        if (OwnerId == 0)
            OwnerId = ownerId;

        if (OwnerId == ownerId)
            _controlTimer.Restart();
    }

    public void Release(byte ownerId)
    {
        if (OwnerId == ownerId)
            OwnerId = 0;
    }

    /// <summary>Releases a timed-out claim. Call every frame.</summary>
    public void Expire()
    {
        if (OwnerId == 0 || _controlTimer.ElapsedMilliseconds <= Timeout || !OwnerManager.Instance.IsMyOwner(OwnerId))
            return;

        OwnerId = 0;
        _controlTimer.Restart();
    }
}
