/*
 * Registers the builders of the control point and the death area, for which the instance of the
 * units registry must exist. Each builder makes a root object and its visuals, then hands them to
 * the behaviour through its properties, so the behaviour has its parts from the start.
 */
using Grimtread.Client.Art.Props;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Battle.MapObjects.Sectors;
using Grimtread.Client.Platform.Audio;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Battle.MapObjects;

/// <summary>The templates of the control point and the death area.</summary>
internal static class ZoneTemplates
{
    private const float DeathWallHeight = 3.5f;

    public static void Register()
    {
        ObjectTemplates.Register(UnitsRegistry.Instance!.ControlPointBase, BuildControlPoint);
        ObjectTemplates.Register(UnitsRegistry.Instance.DeathArea, BuildDeathArea);
    }

    // Built at diameter 1; the view scales it to the point.
    private static SceneObject BuildControlPoint()
    {
        var root = new SceneObject("control point");
        // The ally's colour comes first and the enemy's second. Each colour list given to the
        // behaviour keeps this order, so a new list has to follow it.
        Color[] sides = [Theme.Ally, Theme.Enemy];
        var motes = TemplateParts.Motes(root.Transform, Color.White, width: 6.5f, rate: 9);
        // Keeps the motes from playing on their own at the start; the behaviour receives them in
        // ParticleSystems.
        motes.PlaysAtOnce = false;
        // On a point 10 wide the two scales cancel out to 1, so the motes' width of 6.5 stays 6.5.
        motes.Transform.LocalScale = Vector3.One / 10; // Particles scale with their object, and the maps' points are 10 wide.
        // One pair of colours serves the particles, the font and the fill, and the background uses
        // the same pair at an alpha of 0.4.
        root.Add(new ControlPointBehaviour
        {
            ColorParticles = sides, ColorsFont = sides, ColorsFill = sides,
            ColorsBackground = [.. sides.Select(side => side.WithAlpha(0.4f))],
            ColorNeutralFont = Theme.TextStrong.WithAlpha(0.85f),
            RendererProgress = TemplateParts.Mark(root.Transform, new Material("capture_ring"), 1),
            LabelProgress = root.Add(new GroundLabel { LocalAnchor = new Vector3(0, 0, -0.3f) }),
            ParticleSystems = [motes],
            AudioSource = TemplateParts.Sound(root, AudioSourceType.Environment, isPositional: false),
        });
        return root;
    }

    private static SceneObject BuildDeathArea()
    {
        var root = new SceneObject("death area");
        var wall = TemplateParts.Model(
            root.Transform, StructureModels.FadingWall, new Material("trail") { Color = Theme.Enemy.WithAlpha(0.75f) });
        // Only the vertical axis is stretched, to 3.5 times the model's height. The behaviour gets
        // this same transform as its ScaleContainer.
        wall.Transform.LocalScale = new Vector3(1, DeathWallHeight, 1);
        root.Add(new DeathAreaBehaviour { ScaleContainer = wall.Transform });
        return root;
    }
}
