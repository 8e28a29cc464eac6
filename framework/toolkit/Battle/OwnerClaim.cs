using Vek.Core.Time;
using Vek.Simulation.Client;

namespace Vek.Toolkit.Battle;

/// <summary>
/// Says whose vehicle pushes a thing: the first to touch it, until that one lets go. What this client's owners hold they also lose when
/// they have not touched it for a second, for the end of a contact may go unnoticed.
/// </summary>
internal sealed class OwnerClaim
{
    private const long Timeout = 1000; // milliseconds

    private readonly Stopwatch _controlTimer = Stopwatch.StartNew();

    /// <summary>0 for nobody.</summary>
    public byte OwnerId { get; set; }

    public void Touch(byte ownerId)
    {
        if (OwnerId == 0)
            OwnerId = ownerId;

        if (OwnerId == ownerId)
            _controlTimer.Restart();
    }

    public void LetGo(byte ownerId)
    {
        if (OwnerId == ownerId)
            OwnerId = 0;
    }

    /// <summary>Each frame.</summary>
    public void Expire()
    {
        if (OwnerId == 0 || _controlTimer.ElapsedMilliseconds <= Timeout || !OwnerManager.Instance.IsMyOwner(OwnerId))
            return;

        OwnerId = 0;
        _controlTimer.Restart();
    }
}
