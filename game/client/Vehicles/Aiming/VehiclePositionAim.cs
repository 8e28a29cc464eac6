using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>A target marker at the aim point and the arc that leads there.</summary>
public class VehiclePositionAim : VehicleAim
{
    private static readonly ValueName ArcAmplitude = "_ArcAmplitude";
    private static readonly ValueName MarkerSize = "_scale";

    public Renderer[] Markers = [];
    public Renderer Trajectory = null!;
    public AttackZoneLines AttackZone = null!;

    protected virtual float MarkerRadius => AbilityConfig?.AimRadius ?? Config.AmmoExplosionRadius;

    public override void Setup(AbilityConfig? abilityConfig)
    {
        base.Setup(abilityConfig);
        var diameter = 2f * MathF.Max(MarkerRadius, 1f);
        foreach (var marker in Markers)
        {
            marker.Transform.LocalScale = Vector3.One * diameter;
            marker.Material!.SetFloat(MarkerSize, diameter);
        }
    }

    protected override void UpdateShape(float deltaTime)
    {
        AttackZone.Refresh(this);
        PlaceMarkers();
        var arc = Trajectory.Transform;
        arc.SetPositionAndRotation(Behaviour.Position2d.ToVector3(), Aim.ToRotation());
        arc.LocalScale = arc.LocalScale with { z = Aim.Length };
        Trajectory.Material!.SetFloat(ArcAmplitude, StandardGrenadeBehaviour.CalculateArcHeight(Aim.Length));
    }

    protected virtual void PlaceMarkers()
    {
        foreach (var marker in Markers)
            marker.Transform.Position = (Behaviour.Position2d + Aim).ToVector3();
    }
}
