using System.Collections;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Routines;
using Vek.Engine.Sound;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>An area that deals damage over time. It ends just before its last damage tick, and its sound fades out after that.</summary>
public abstract class LingeringExplosion(AbilityConfig.Identifier ability) : ScaledExplosion
{
    public ParticleGroup Particles = null!;
    public ColorizableZoneEffect Zone = null!;
    public AudioSource Source = null!;
    public AudioClipInfo Sound = null!;
    public float DisableEarlyTime = 0.1f;
    public float SoundFadeOutTime = 5f;

    private AbilityLingeringConfig Config => BattleConfigs.Ability<AbilityLingeringConfig>(ability);

    public void SetupColorizable(Color color)
    {
        Zone.Object.SetActive(true);
        Zone.Setup(Config.AimRadius, color);
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Setup(Config.AimRadius);
        StartRoutine(Linger(Config.PeriodicDamagePeriod * (Config.PeriodicDamageCount - 1)));
    }

    private IEnumerator Linger(float seconds)
    {
        var source = Source;
        source.Play(Sound, isLoop: true);
        yield return Wait.Seconds(seconds - DisableEarlyTime);
        Zone.Object.SetActive(false);
        Particles.Stop();
        var volume = source.Volume;
        for (var left = SoundFadeOutTime; left > 0f; left -= FrameTime.Delta)
        {
            source.Volume = volume * left / SoundFadeOutTime;
            yield return null;
        }

        Get<AutoDestroyable>()?.ProcessDestroy();
    }
}
