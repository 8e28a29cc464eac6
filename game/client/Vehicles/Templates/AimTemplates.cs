using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Vehicles.Aiming;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Templates;

namespace Grimtread.Client.Vehicles.Templates;

/// <summary>The templates of the aim indicators, one for each aim type.</summary>
internal static class AimTemplates
{
    private const float ConeOutlineWidth = 0.2f;
    private const int MaxMines = 6;

    // Above the underlays, so that a marker on an enemy stays visible.
    private const int AimQueue = 3200;

    public static void Register()
    {
        Register(AimType.Direction, shape => Lines(new VehicleDirectionAim(), shape, 0f));
        Register(AimType.Multidirection, shape => Lines(new VehicleMultidirectionAim(), shape, -0.6f, 0.6f));
        Register(AimType.Position, shape => Markers(new VehiclePositionAim(), shape, 1));
        Register(AimType.Multiposition, shape => Markers(new VehicleMultipositionAim(), shape, MaxMines));
        Register(AimType.Cone, shape => Cone(new VehicleConeAim(), shape));
        Register(AimType.FrustumCone, shape => Cone(new VehicleFrustumAim(), shape));
        Register(AimType.Dynamic, shape => Cone(new VehicleDynamicAim(), shape));
        Register(AimType.Empty, _ => new VehicleEmptyAim());
    }

    private static void Register(AimType kind, Func<Transform, VehicleAim> build) =>
        ObjectTemplates.Register(VehicleAimContainer.TemplateOf(kind), () =>
        {
            var root = new SceneObject(kind.ToString());
            var shape = root.Transform.AddChild("shape").Inactive();
            var aim = build(shape);
            aim.Shape = shape.Object;
            aim.ColorizableRenderers = [.. shape.Object.AllInChildren<Renderer>(includeInactive: true)];
            aim.ErrorColor = EffectLooks.BlockedAim;
            root.Add(aim);
            return root;
        });

    private static Material Look(string shader) => new(shader) { Color = EffectLooks.Aim, Queue = AimQueue };

    private static VehicleAim Lines(VehicleDirectionAim aim, Transform shape, params float[] sideOffsets)
    {
        aim.Root = shape.AddChild("lines");
        aim.Lines = [.. sideOffsets.Select(x => aim.Root.AddMesh("line", GroundShapes.Line, Look("aim_line"), Vector3.Right * x))];
        aim.AttackZone = AddAttackZone(shape);
        return aim;
    }

    private static VehicleAim Markers(VehiclePositionAim aim, Transform shape, int count)
    {
        aim.Markers = [.. Enumerable.Range(0, count).Select(_ => shape.AddMesh("marker", GroundShapes.Square, Look("zone")))];
        aim.Trajectory = shape.AddMesh("trajectory", GroundShapes.Arc, Look("aim_arc"), scale: new Vector3(0.3f, 1f, 1f));
        aim.AttackZone = AddAttackZone(shape);
        return aim;
    }

    private static VehicleAim Cone(VehicleConeAim aim, Transform shape)
    {
        (aim.ConeRenderer, aim.Offset) = (shape.AddMesh("cone", null, Look("aim_cone")), ConeOutlineWidth);
        return aim;
    }

    private static AttackZoneLines AddAttackZone(Transform shape)
    {
        var zone = shape.AddChild("attack zone").Inactive();
        return zone.Object.Add(new AttackZoneLines { Left = AddSide(), Right = AddSide() });

        Transform AddSide() => zone.AddMesh("side", GroundShapes.Line, Look("layer"), scale: new Vector3(0.1f, 1f, 1f)).Transform;
    }
}
