using Grimtread.Client.Art.Effects;
using Grimtread.Client.Vehicles.Looks;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Deployables;

/// <summary>Turns a turret's tower to its aim and shows its shots.</summary>
public sealed class TurretVisual : TurretPart
{
    private const float TowerLerpSpeed = 16f;

    public Transform Tower = null!;
    public Renderer Head = null!;
    public Transform Muzzle = null!;
    public ParticleGroup MuzzleFlash = null!;
    public Renderer Underlay = null!;
    public Animator Recoil = null!;

    private Vector2 _previousAim = Vector2.Up;

    public void SetTowerRotation(Quaternion rotation) => Tower.Rotation = rotation;

    protected override void OnCreated()
    {
        base.OnCreated();
        Behaviour.OnRegularShoot += OnShoot;
        Behaviour.OnAbilityShoot += OnShoot;
    }

    protected override void OnSetup() => Head.Material!.Color = Underlay.Material!.Color = UnderlayColors.Of(Behaviour);

    protected override void OnViewUpdate(float deltaTime)
    {
        Behaviour.Direction2d = Character.Direction;
        var aim = Character.Aim;
        if (aim.IsZero)
            return;

        SetTowerRotation(Quaternion.Lerp(Tower.Rotation, aim.ToRotation(), aim == _previousAim ? 1f : TowerLerpSpeed * deltaTime));
        _previousAim = aim;
    }

    private void OnShoot(AmmoBehaviour ammo)
    {
        Recoil.Play("Shot");
        MuzzleFlash.Play();
    }
}
