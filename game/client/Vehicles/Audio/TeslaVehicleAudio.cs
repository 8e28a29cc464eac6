using Grimtread.Client.Platform.Audio;
using Vek.Core.Geometry;
using Vek.Engine.Sound;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Audio;

/// <summary>The sounds of a vehicle with a charging gun: a rising hum while it charges, and another shot sound at full charge.</summary>
public sealed class TeslaVehicleAudio : VehicleAudio
{
    private const float ChargedPitch = 2f;

    public AudioSource ChargeSource = null!;
    public AudioClipInfo Charge = null!;
    public AudioClipInfo AttackLine = null!;
    public AudioClipInfo AttackSplash = null!;

    private bool _isNextShotCharged;
    private float _chargePitch = IdlePitch;

    protected override void OnCreated()
    {
        base.OnCreated();
        Behaviour.OnChangeAimingGun += OnChangeAimingState;
        Behaviour.Shooting.OnChangeCharged += () => _isNextShotCharged |= Behaviour.Shooting.Charging!.IsCharged;
    }

    protected override void OnViewUpdate(float deltaTime)
    {
        if (ChargeSource.IsPlaying)
            ChargeSource.Pitch = _chargePitch = MathOperations.Lerp(_chargePitch, ChargedPitch, deltaTime);
    }

    protected override void StopUpdate()
    {
        base.StopUpdate();
        ChargeSource.Stop();
    }

    protected override void OnRegularShoot(AmmoBehaviour ammo)
    {
        CannonSource.PlayVaried(_isNextShotCharged ? AttackLine : AttackSplash);
        (_isNextShotCharged, _chargePitch) = (false, IdlePitch);
    }

    private void OnChangeAimingState()
    {
        if (Behaviour.IsAimingGun)
            ChargeSource.Play(Charge, isLoop: true, _chargePitch);
        else
            ChargeSource.Stop();
    }
}
