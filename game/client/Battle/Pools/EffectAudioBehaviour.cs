using Grimtread.Client.Battle.MapObjects.Destroyables;
using Grimtread.Client.Platform.Audio;
using Vek.Engine.Objects;
using Vek.Engine.Sound;

namespace Grimtread.Client.Battle.Pools;

/// <summary>A pooled one-shot sound at a position on the map.</summary>
public sealed class EffectAudioBehaviour : Component
{
    public AudioSource Source = null!;

    public void SetupAsDestroyable(DestroyableBehaviour.AudioType type) => Source.PlayVaried(type switch
    {
        DestroyableBehaviour.AudioType.Metal => AudioClipFactory.Instance.GetMetalClip(),
        DestroyableBehaviour.AudioType.Wood => AudioClipFactory.Instance.GetWoodClip(),
        DestroyableBehaviour.AudioType.Stone => AudioClipFactory.Instance.GetStoneClip(),
        _ => null,
    });

    public void SetupAsForestVehicleEnter() => Source.PlayVaried(AudioClipFactory.Instance.GetForestVehicleEnterClip());

    /// <summary>Stays silent: the explosion that comes with a turret's death has the sound.</summary>
    public void SetupAsTurretDeath() => Source.Stop();

    public void Play(AudioClipInfo? clip) => Source.Play(clip);

    protected override void OnDisabled() => Source.Stop();
}
