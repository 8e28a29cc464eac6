/*
 * Blends the _TintColor property of a sector's surroundings, on a capture event through the base
 * class or on a direct call to one of the setters.
 */
using Grimtread.Client.Art.Registries;
using Vek.Engine.Drawing;

namespace Grimtread.Client.Battle.MapObjects.Sectors;

/// <summary>Tints a sector's ground and props.</summary>
public sealed class SectorEnvironmentColorizer() : SectorBlendColorizer("_TintColor")
{
    public void SetNeutral() => ChangeColor(NeutralColor);

    /// <summary>
    /// Takes the colour of team 1 without asking for the local player's team.
    /// </summary>
    public void SetAlly() => ChangeColor(GetTeamColor(1));

    public void SetEnemy() => ChangeColor(GetTeamColor(2));

    protected override Color GetTeamColor(byte teamIndex) => GlobalRegistry.Instance!.GetEnvironmentColor(teamIndex);
}
