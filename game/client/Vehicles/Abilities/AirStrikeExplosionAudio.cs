using System.Collections;
using Grimtread.Client.Platform.Audio;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Sound;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>Plays the row of blasts of an air strike.</summary>
public sealed class AirStrikeExplosionAudio : Component
{
    public AudioSource BombSource = null!;
    public AudioClipInfo ExplosionClip = null!;

    /// <summary>The number of blasts after the first.</summary>
    public int AirStrikesRepeats;

    /// <summary>Seconds before the first blast and between two.</summary>
    public float AirStrikesDelay;

    protected override void OnEnabled() => StartRoutine(PlayBlasts());

    private IEnumerator PlayBlasts()
    {
        for (var i = 0; i <= AirStrikesRepeats; i++)
        {
            yield return Wait.Seconds(AirStrikesDelay);
            BombSource.PlayOnce(ExplosionClip.AudioClip, ExplosionClip.EffectVolume);
        }
    }
}
