using Vek.Core.Geometry;

namespace Grimtread.Client.Battle.Pools;

internal static class EffectPools
{
    /// <summary>Takes an effect from the template's pool and places it; returns null without such a pool.</summary>
    public static AutoDestroyable? Spawn(this PoolSet<AutoDestroyable> pools, string template, Vector3 position)
    {
        if (pools.Find(template) is not { } pool)
            return null;

        var effect = ObjectFactory.CreateFromPool(pool);
        effect.Transform.Position = position;
        return effect;
    }

    /// <inheritdoc cref="Spawn(PoolSet{AutoDestroyable}, string, Vector3)"/>
    public static AutoDestroyable? Spawn(this PoolSet<AutoDestroyable> pools, string template, Vector3 position, float scale)
    {
        var effect = pools.Spawn(template, position);
        effect?.Transform.LocalScale = Vector3.One * scale;
        return effect;
    }
}
