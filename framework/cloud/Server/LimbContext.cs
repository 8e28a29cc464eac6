using Vek.Cloud.Players;

namespace Vek.Cloud.Server;

/// <summary>A light front door: peers shake hands and log in here, and go on into a nexus context.</summary>
public sealed class LimbContext(ContextStorage contextStorage) : BaseContext(contextStorage)
{
    public TimeSyncComponent TimeSyncComponent { get; } = new();

    public AuthComponent AuthComponent { get; } = new();

    public KickOutComponent KickOutComponent { get; } = new(CloudConfig.Common.KickOutBattleTimeout);

    /// <summary>Makes so many, initialised and started.</summary>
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
