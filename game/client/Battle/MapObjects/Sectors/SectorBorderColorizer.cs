/*
 * Supplies the border colour of a team to the base class, which blends the _Tint property to it.
 */
using Grimtread.Client.Art.Registries;
using Vek.Engine.Drawing;

namespace Grimtread.Client.Battle.MapObjects.Sectors;

/// <summary>Tints a sector's border line.</summary>
public sealed class SectorBorderColorizer() : SectorBlendColorizer("_Tint")
{
    protected override Color GetTeamColor(byte teamIndex) => GlobalRegistry.Instance!.GetZoneBorderColor(teamIndex);
}
