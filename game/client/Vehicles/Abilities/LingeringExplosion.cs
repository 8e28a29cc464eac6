/*
 * Runs a damage area from its shot's start to the end of its sound. OnEnabled sizes the explosion,
 * but the spawner must also call Setup with the shot, which shows the zone and starts Linger. That
 * routine watches the ammunition, then hides the zone, stops the particles, fades the sound and
 * hands the view to AutoDestroyable.
 */
using System.Collections;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Sound;
using Vek.Simulation.Ammunition;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>An area that deals damage over time. It ends with its last damage, and its sound fades out after that.</summary>
public abstract class LingeringExplosion(AbilityConfig.Identifier ability) : ScaledExplosion
{
    public ParticleGroup Particles = null!;
    public ColorizableZoneEffect Zone = null!;
    public AudioSource Source = null!;
    public AudioClipInfo Sound = null!;
    public float SoundFadeOutTime = 5f;

    /// <summary>
    /// Looked up by the identifier that the derived class passes to the constructor.
    /// </summary>
    private AbilityLingeringConfig Config => BattleConfigs.Ability<AbilityLingeringConfig>(ability);

    /// <param name="ammo">The shot that deals the damage.</param>
    public void Setup(Ammo ammo, Color color)
    {
        Zone.Object.SetActive(true);
        Zone.Setup(Config.AimRadius, color);
        StartRoutine(Linger(ammo));
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Setup(Config.AimRadius);
    }

    private IEnumerator Linger(Ammo ammo)
    {
        var source = Source;
        source.Play(Sound, isLoop: true);
        // The shot's life, not a timer, decides when the area ends.
        while (ammo.IsAlive)
            yield return null;

        Zone.Object.SetActive(false);
        Particles.Stop();
        var volume = source.Volume;
        for (var left = SoundFadeOutTime; left > 0f; left -= FrameTime.Delta)
        {
            // Linear fade: with 2 of 5 seconds left, the volume is at 40%.
            source.Volume = volume * left / SoundFadeOutTime;
            yield return null;
        }

        Get<AutoDestroyable>()?.ProcessDestroy();
    }
}
