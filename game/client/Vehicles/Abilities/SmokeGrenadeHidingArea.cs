using System.Collections;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Battle.Visibility;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Particles;
using Vek.Engine.Routines;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>The hiding area under a volley of smoke grenades.</summary>
public sealed class SmokeGrenadeHidingArea : Explosion
{
    private const float FadeSeconds = 1f;

    public HidingArea HidingArea = null!;

    /// <summary>Covers the area for as long as it hides.</summary>
    public ParticleSystem Haze = null!;

    /// <summary>The diameter of the area's outline at scale 1.</summary>
    public float ScaleFactor = 1f;

    public void Activate(float aimRadius, float destroyTime)
    {
        HidingArea.Transform.LocalScale = Haze.Transform.LocalScale = Vector3.One * (2f * aimRadius / ScaleFactor);
        Haze.StartLifetime = destroyTime + FadeSeconds;
        HidingArea.UpdateShape();
        HidingArea.Object.SetActive(true);
        StartRoutine(Hide(destroyTime));
    }

    private IEnumerator Hide(float seconds)
    {
        yield return Wait.Seconds(seconds);
        HidingArea.Object.SetActive(false);
        yield return Wait.Seconds(FadeSeconds);
        Get<AutoDestroyable>()?.ProcessDestroy();
    }
}
