using Grimtread.Client.Platform.Audio;
using Vek.Engine.Sound;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Deployables;

public sealed class TurretAudio : TurretPart
{
    public AudioSource ShootSource = null!;
    public AudioSource EffectSource = null!;
    public AudioClipInfo TurretShot = null!;
    public AudioClipInfo TurretOpen = null!;

    protected override void OnCreated()
    {
        base.OnCreated();
        Behaviour.OnRegularShoot += OnShoot;
        Behaviour.OnAbilityShoot += OnShoot;
        Behaviour.OnValid += () => EffectSource.Play(TurretOpen);
        Behaviour.OnDie += () => Behaviour.Battle.ObjectFactory.SpawnTurretDeathAudioEffect(Character.Position.ToVector3());
    }

    private void OnShoot(AmmoBehaviour ammo) => ShootSource.PlayVaried(TurretShot);
}
