/*
 * Builds the hit flash of a structure from its renderers' materials, and tints its underlay by
 * side. The components call the first on creation and the second from OnSetup, when the tint can
 * read the character's team.
 */
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Vehicles.Looks;
using Grimtread.Model.Battle.ControlPoints;
using Vek.Core.Logging;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;

namespace Grimtread.Client.Battle.MapObjects.Structures;

/// <summary>Visuals shared by containers and radars.</summary>
internal static class StructureLook
{
    private const float JumpAmplitude = 0.24f;

    public static HitFlash CreateHitFlash(List<Renderer> renderers)
    {
        var materials = new List<Material>();
        foreach (var renderer in renderers)
        {
            // A renderer without a material is logged and left out, and the others still flash.
            if (renderer.Material is not { } material)
            {
                Log.Error($"ERROR: {renderer} has no material to animate.");
                continue;
            }

            // Switched on here for each material that is handed to the flash.
            material.SetKeyword("JELLY", true);
            materials.Add(material);
        }

        return new HitFlash(materials, "HIT", JumpAmplitude);
    }

    /// <summary>Gives the underlay the colour of the view's side. A neutral structure keeps the template's colour.</summary>
    public static void TintUnderlay(Renderer underlay, StandardCharacterBehaviour view)
    {
        // Both 0 and Nobody count as neutral, so either leaves the colour alone.
        if (view.Character.TeamIndex is not (0 or ControlPoint.Nobody))
            underlay.Material!.Color = UnderlayColors.Of(view);
    }
}
