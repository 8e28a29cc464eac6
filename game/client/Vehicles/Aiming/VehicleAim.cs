using Grimtread.Model.Abilities;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>Base of the aim indicators on the ground. They only draw, and turn to an error colour while no shot is possible.</summary>
public abstract class VehicleAim : VehiclePart
{
    /// <summary>The parent of everything that is drawn; active while the indicator is visible.</summary>
    public SceneObject Shape = null!;

    public Renderer[] ColorizableRenderers = [];
    public Color ErrorColor;

    private Color[] _defaultColors = [];

    /// <summary>Whether this is the indicator of the weapon in use. The container sets it.</summary>
    public bool IsChosen
    {
        get;
        set
        {
            field = value;
            if (!value)
                Shape.SetActive(false);
        }
    }

    /// <summary>The ability's config; null on the gun's indicator.</summary>
    public AbilityConfig? AbilityConfig { get; private set; }

    public bool IsVisible => IsChosen && Behaviour.IsAiming && Behaviour.IsHeroOwner;

    protected Vector2 Aim => Behaviour.Aiming.Aim;

    protected float MaxRange => AbilityConfig?.MaxRange ?? Config.GetAmmoMaxRange(Behaviour.IsMoving);

    public virtual void Setup(AbilityConfig? abilityConfig) => AbilityConfig = abilityConfig;

    protected override void OnCreated()
    {
        base.OnCreated();
        _defaultColors = [.. ColorizableRenderers.Select(renderer => renderer.Material!.Color)];
    }

    // After the aiming part's last update of the frame, so that the indicator never lags behind the pointer.
    protected override void OnViewLateUpdate(float deltaTime)
    {
        var wasVisible = Shape.IsActive;
        Shape.SetActive(IsVisible);
        if (!Shape.IsActive)
            return;

        var canShoot = Behaviour.Shooting.CanShoot(AbilityConfig != null, withoutCooldown: Config.ShotMode == ShotConfig.Mode.Auto);
        for (var i = 0; i < ColorizableRenderers.Length; i++)
            ColorizableRenderers[i].Material!.Color = canShoot ? _defaultColors[i] : ErrorColor;

        if (!wasVisible)
            OnShown();

        UpdateShape(deltaTime);
    }

    protected virtual void OnShown()
    {
    }

    /// <summary>Called each frame while the indicator is visible.</summary>
    protected abstract void UpdateShape(float deltaTime);
}
