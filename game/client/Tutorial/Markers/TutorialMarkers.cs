using Grimtread.Client.Art.Terrain;
using Grimtread.Client.Battle;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.UI;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Maps;
using Grimtread.Model.Tutorials;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Engine.UI;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Tutorial.Markers;

/// <summary>Builds the tutorial's markers in the battle scene.</summary>
public static class TutorialMarkers
{
    private const float PointRadius = 2.2f;
    private const float PointTriggerRadius = 1.5f;
    private const float PointerTriggerRadius = 12f;
    private const float TargetRadius = 2.6f;

    private static Mesh Arrow => field ??= BuildArrow();

    private static Mesh GroundArrow => field ??= BuildGroundArrow();

    /// <summary>Places the course of the moving stage, with a ground pointer around each point.</summary>
    public static void PlacePoints(MapConfig map)
    {
        foreach (var (step, position) in MapScenery.Load(map.ConfigId).TutorialPoints.Index())
        {
            var root = Trigger("tutorial point", null, PointTriggerRadius).Object;
            root.Transform.Position = position.ToVector3();
            AddLook(root, Theme.Ally, PointRadius, arrowHeight: 1.2f);
            AddLine(root, Theme.Ally, PointRadius);
            AddPointer(root.Transform);

            var effect = TemplateParts.Motes(root.Transform, Theme.Ally, 2f * PointRadius, burst: 28).Hidden();
            effect.Transform.SetParent(null);
            root.Add(new TutorialPoint { TutorialStage = TutorialStageType.Moving, TutorialStep = (byte)step, ReachedEffect = effect });
        }
    }

    /// <summary>Gives a character a target marker, hidden until it is the first living target of its stage.</summary>
    public static void AttachTo(StandardCharacterBehaviour character, TutorialStageType stage)
    {
        var root = new SceneObject("tutorial target", character.Transform);
        AddLook(root, Theme.Enemy, TargetRadius, arrowHeight: 5.2f);
        AddLine(root, Theme.Enemy, TargetRadius);
        root.Add(new TutorialCharacter { TutorialStage = stage, Character = character });
    }

    public static TutorialCapturePointContainer PlaceCapturePoints(MapConfig map)
    {
        var container = new SceneObject("tutorial capture points");
        var points = (map.ControlPoints ?? []).ConvertAll(point =>
        {
            // A vehicle captures when its centre is inside, but touches a trigger with its nose.
            var root = Trigger("capture point", container.Transform, point.Radius - TargetRadius).Object;
            return root.Add(new TutorialCapturePoint
            {
                Animator = AddLook(root, Theme.OwnVehicle, PointRadius, arrowHeight: 1.6f),
                Line = AddLine(root, Theme.OwnVehicle, PointRadius),
            });
        });
        return container.Add(new TutorialCapturePointContainer { Points = [.. points] });
    }

    internal static bool IsHero(Collider collider) => collider.Object.GetCharacterBehaviour() is VehicleBehaviour { IsHeroOwner: true };

    private static SphereCollider Trigger(string name, Transform? parent, float radius) =>
        new SceneObject(name, parent) { Layer = PhysicsLayers.Of("Marker") }.Add(new SphereCollider { Radius = radius, IsTrigger = true });

    private static MarkerAnimator AddLook(SceneObject root, Color color, float radius, float arrowHeight)
    {
        var look = TemplateParts.Node(root.Transform, "look");
        TemplateParts.Mark(look, new Material("guide_ring") { Color = color }, 2f * radius);
        var arrow = TemplateParts.Model(look, Arrow, new Material("layer") { Color = color, Queue = 3700 });
        return look.Object.Add(new MarkerAnimator { Arrow = arrow.Transform, ArrowHeight = arrowHeight });
    }

    private static TwoPointLine AddLine(SceneObject root, Color color, float gap)
    {
        var line = TemplateParts.Mark(root.Transform, new Material("guide_line") { Color = color }, 0f);
        return line.Object.Add(new TwoPointLine { Marker = root.Transform, Renderer = line, Gap = gap });
    }

    private static void AddPointer(Transform point)
    {
        var trigger = Trigger("pointer", point, PointerTriggerRadius);
        var arrow = TemplateParts.Model(trigger.Transform, GroundArrow, new Material("layer") { Color = Theme.TextStrong.WithAlpha(0f) });
        trigger.Object.Add(new TutorialPointer { Renderer = arrow, Collider = trigger });
    }

    /// <summary>An unlit diamond that stands on its tip, with its shading in the vertex colours.</summary>
    private static Mesh BuildArrow()
    {
        var mesh = new MeshBuilder();
        var rim = Outline.Circle(0.75f, 4);
        for (var i = 0; i < rim.Count; i++)
        {
            var (a, b) = (rim[i].ToVector3() + Vector3.Up * 2.2f, rim[i + 1].ToVector3() + Vector3.Up * 2.2f);
            var shade = i % 2 == 0 ? 1f : 0.85f;
            mesh.Triangle(Vector3.Zero, a, b, Solids.Shade(Color.White, 0.75f * shade));
            mesh.Triangle(Vector3.Up * 2.7f, b, a, Solids.Shade(Color.White, shade));
        }

        return mesh.Build("marker arrow");
    }

    /// <summary>Four arrowheads that point at the ring from outside.</summary>
    private static Mesh BuildGroundArrow()
    {
        var mesh = new MeshBuilder();
        for (var yaw = 45f; yaw < 360f; yaw += 90f)
        {
            using (mesh.At(Vector3.Zero, Quaternion.Euler(0f, yaw, 0f)))
                mesh.Triangle(
                    new(0f, 0f, PointRadius + 0.2f), new(-0.6f, 0f, PointRadius + 1f), new(0.6f, 0f, PointRadius + 1f), Color.White);
        }

        return mesh.Build("ground arrow");
    }
}
