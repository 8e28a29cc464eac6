using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Shooting;
using Grimtread.Model.Vehicles;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Engine.Objects;
using Vek.Engine.Sound;
using Vek.Engine.Templates;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Audio;

/// <summary>The sounds of a vehicle: engine, gun, ability, hits, spawn, healing, empty magazine and emojis.</summary>
public class VehicleAudio : VehiclePart
{
    protected const float IdlePitch = 0.6f;
    private const float MovingPitch = 1f;
    private const long NoAmmoPeriodMilliseconds = 500;

    public AudioSource EngineSource = null!;
    public AudioSource CannonSource = null!;
    public AudioSource EffectSource = null!;
    public AudioSource AbilitySource = null!;
    public AudioSource HitSource = null!;
    public AudioClipInfo RamDamage = null!;
    public AudioClipInfo SpawnEffect = null!;

    private readonly EventObserver<HealthChangedEvent> _healthObserver = new();
    private readonly EventObserver<HeroCantShotEvent> _cantShotObserver = new();
    private FollowingSound? _emojiSound;
    private long _lastNoAmmoTimestamp;

    /// <summary>Whether the ability fires a volley and plays a sound for each shot, rather than once on activation.</summary>
    private bool SoundsEachAbilityShot => Config.ConfigId is VehicleConfig.Identifier.TankHeavy02
        or VehicleConfig.Identifier.TankMedium02 or VehicleConfig.Identifier.MLRS or VehicleConfig.Identifier.JeepMachineGun;

    public void SetupEngineSound(VehicleConfig.Identifier vehicle)
    {
        if (AudioClipFactory.Instance.GetVehicleEngineClip(vehicle, Behaviour.IsHeroOwner) is not { } clip)
            return;

        var source = EngineSource;
        (source.Clip, source.Volume, source.Pitch, source.IsLooping) = (clip.AudioClip, clip.Volume, IdlePitch, true);

        source.Play(from: Random.Instance.Range(0f, 1f)); // idling engines in step would sound like a single loud one
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        Behaviour.OnRegularShoot += OnRegularShoot;
        Behaviour.OnAbilityShoot += _ => PlayAbilitySound(SoundsEachAbilityShot);
        Behaviour.OnAbilityActivated += () => PlayAbilitySound(!SoundsEachAbilityShot);
        Behaviour.OnHit += OnHit;
        Behaviour.OnHitCollision += (_, _) => HitSource.PlayVaried(RamDamage);
        Behaviour.OnValid += OnValid;
        Behaviour.OnEmojiCalled += OnEmojiCalled;
    }

    protected override void OnDisabled()
    {
        _healthObserver.Unsubscribe();
        _cantShotObserver.Unsubscribe();
    }

    protected override void OnSetup()
    {
        SetupEngineSound(Config.ConfigId);
        if (!Behaviour.IsHeroOwner)
            return;

        _healthObserver.Subscribe(OnHealthChanged);
        _cantShotObserver.Subscribe(OnHeroCantShot);
    }

    protected override void OnViewUpdate(float deltaTime)
    {
        var source = EngineSource;
        source.Pitch = MathOperations.Lerp(source.Pitch, Behaviour.Movement.IsStopped ? IdlePitch : MovingPitch, deltaTime);
    }

    protected override void StopUpdate()
    {
        foreach (var source in (ReadOnlySpan<AudioSource>)[EngineSource, CannonSource, EffectSource, HitSource])
            source.Stop();
    }

    protected virtual void OnRegularShoot(AmmoBehaviour ammo) =>
        CannonSource.PlayVaried(AudioClipFactory.Instance.GetAmmoShotClip(Config.ConfigId));

    private void PlayAbilitySound(bool isDue)
    {
        if (isDue)
            AbilitySource.PlayVaried(AudioClipFactory.Instance.GetAbilityShotClip(Config.ConfigId));
    }

    private void OnHit(int damage, Vector2 direction)
    {
        var clips = AudioClipsSettings.Instance!.BattleTankHits;
        if (clips.Count > 0)
            HitSource.PlayVaried(clips[Random.Instance.Range(0, clips.Count)]);
    }

    private void OnValid()
    {
        if (Behaviour.IsHeroOwner && Behaviour.Battle.RoundState == RoundState.Battle)
            EffectSource.Play(SpawnEffect);
    }

    private void OnEmojiCalled(AudioClipInfo clip)
    {
        if (_emojiSound.Exists())
            _emojiSound.Object.Destroy();

        _emojiSound = ObjectTemplates.Create<FollowingSound>();
        _emojiSound?.Init(clip, Behaviour);
    }

    private void OnHealthChanged(HealthChangedEvent e)
    {
        if (e.Value > 0 && e.ObjectOwner == Behaviour)
            EffectSource.Play(AudioClipsSettings.Instance!.EffectHealing);
    }

    private void OnHeroCantShot(HeroCantShotEvent e)
    {
        if (e.Reason != HeroCantShotEvent.ReasonType.NoAmmo || e.HeroCharacterBehaviour != Behaviour)
            return;

        if (Config.ShotMode == ShotConfig.Mode.Auto && TimeInfo.LocalTimestamp - _lastNoAmmoTimestamp <= NoAmmoPeriodMilliseconds)
            return;

        _lastNoAmmoTimestamp = TimeInfo.LocalTimestamp;
        AudioAmbientPlayer.Instance?.SimplePlay(AudioClipsSettings.Instance!.EffectNoAmmo);
    }
}
