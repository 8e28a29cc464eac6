using Vek.Cloud.Players;

namespace Vek.Cloud.Server;

/// <summary>A lightweight entry context where peers handshake and authenticate before moving to a nexus context.</summary>
public sealed class LimbContext(ContextStorage contextStorage) : BaseContext(contextStorage)
{
    public TimeSyncComponent TimeSyncComponent { get; } = new();

    public AuthComponent AuthComponent { get; } = new();

    public KickOutComponent KickOutComponent { get; } = new(CloudConfig.Common.KickOutBattleTimeout);

    /// <summary>Creates and launches <paramref name="amount"/> contexts.</summary>
    public static IReadOnlyList<LimbContext> Open(int amount, ContextStorage storage)
    {
        var limbs = new List<LimbContext>();
        for (var i = 0; i < amount; i++)
        {
            var limb = new LimbContext(storage);
            limb.Launch();
            limbs.Add(limb);
        }

        return limbs;
    }
}
