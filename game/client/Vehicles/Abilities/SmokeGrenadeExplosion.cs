/*
 * Sizes the cloud each time it is enabled and times its end by the ability's config, without
 * watching the shot. Billow lets the smoke emit, stops it, and waits for the remaining particles
 * before AutoDestroyable takes the view.
 */
using System.Collections;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Vek.Engine.Routines;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>The cloud of one smoke canister.</summary>
public sealed class SmokeGrenadeExplosion : ScaledExplosion
{
    private const float FadeSeconds = 2f;

    public ParticleGroup Smoke = null!;
    public float DisableEarlyTime = 0.15f;

    /// <summary>Gives overlapping clouds a fixed drawing order, so that they don't flicker.</summary>
    public void SetupRendererSortingOrder(int sortingOrder)
    {
        foreach (var system in Smoke.Systems)
            system.SortingOrder = sortingOrder;
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        var config = BattleConfigs.Ability<AbilitySmokeGrenadeConfig>(AbilityConfig.Identifier.SmokeGrenade);
        Setup(config.ExplosionRadius);
        // With a lifetime of 5 seconds, emission stops at 4.85 and the view is released at 6.85.
        StartRoutine(Billow(config.Lifetime - DisableEarlyTime));
    }

    private IEnumerator Billow(float seconds)
    {
        yield return Wait.Seconds(seconds);
        Smoke.Stop();
        yield return Wait.Seconds(FadeSeconds);
        Get<AutoDestroyable>()?.ProcessDestroy();
    }
}
