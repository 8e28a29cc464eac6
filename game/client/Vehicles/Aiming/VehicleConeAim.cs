using Grimtread.Model.Abilities;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>The outline of a cone of fire.</summary>
public class VehicleConeAim : VehicleAim
{
    private const float MinAngle = 5f;
    private static readonly ValueName AngleName = "_Angle";

    public MeshRenderer ConeRenderer = null!;

    /// <summary>The width of the outline.</summary>
    public float Offset = 1f;

    private readonly ConeMesh _cone = new();

    protected virtual float CutRatio => 0f;

    public override void Setup(AbilityConfig? abilityConfig)
    {
        base.Setup(abilityConfig);
        SetupMesh(abilityConfig?.AimConeAngle ?? Config.AimConeAngle, MaxRange + (abilityConfig?.AimExtension ?? Config.AimExtension));
    }

    protected override void OnDestroyed() => _cone.Mesh.Destroy();

    protected override void UpdateShape(float deltaTime)
    {
        if (!Aim.IsZero)
            Shape.Transform.Rotation = Aim.ToRotation();
    }

    protected void SetupMesh(float angle, float range)
    {
        angle = MathF.Max(MinAngle, angle);
        _cone.Build(angle, MathF.Max(1f, range), Offset, CutRatio);
        ConeRenderer.Mesh = _cone.Mesh;
        ConeRenderer.Material!.SetFloat(AngleName, angle / 360f);
    }
}
