/*
 * Checks that on the ground colours of each map the aim is clearly lighter and the blocked aim
 * clearly darker than the ground, so that lightness alone tells them apart.
 */
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Art.Terrain;
using Grimtread.Model.Maps;
using Vek.Engine.Drawing;

namespace Grimtread.Client.Tests.Art;

public sealed class EffectLooksTests
{
    /// <summary>
    /// Least difference in L* that counts as visible here.
    /// </summary>
    private const float VisibleStep = 15f;

    [Fact]
    public void Players_who_cannot_tell_red_from_green_see_their_aim_on_every_ground()
    {
        // Negative identifiers are skipped.
        foreach (var map in Enum.GetValues<MapConfig.Identifier>().Where(map => map >= 0))
        {
            var theme = MapTheme.Load(MapConfig.GetMapScene(map));
            foreach (var ground in (Color[])[theme.Soil, theme.Patches, theme.Grass, theme.Road])
            {
                var (ready, blocked) = (LightnessOn(ground, EffectLooks.Aim), LightnessOn(ground, EffectLooks.BlockedAim));
                // A clear mark has no alpha, so blending leaves the ground as it is.
                var bare = LightnessOn(ground, Color.Clear);
                Assert.True(ready > bare + VisibleStep && bare > blocked + VisibleStep, $"{map}: {ready} on {bare}, blocked {blocked}");
            }
        }
    }

    /// <summary>Returns the lightness (CIE L*, 0 to 100) of a mark on the ground as seen with deuteranopia.</summary>
    private static float LightnessOn(Color ground, Color mark)
    {
        var seen = Color.Lerp(ground, mark, mark.A);
        // The weights add up to 1, so white gets 116 - 16 = 100.
        var luminance = 0.278f * Linear(seen.R) + 0.667f * Linear(seen.G) + 0.055f * Linear(seen.B);
        return 116f * MathF.Cbrt(luminance) - 16f;

        static float Linear(float value) => MathF.Pow(value, 2.2f);
    }
}
