using Grimtread.Client.Battle.MapObjects;
using Grimtread.Model.Abilities;
using Vek.Core.Geometry;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Aiming;

/// <summary>One marker for each mine of the mines ability.</summary>
public sealed class VehicleMultipositionAim : VehiclePositionAim
{
    protected override float MarkerRadius => AbilityConfig is AbilityMinesConfig mines
        ? mines.ExplosionRadius
        : throw new ArgumentOutOfRangeException(nameof(AbilityConfig), AbilityConfig?.ConfigId, "Only mines aim at several positions");

    private static AbilityMinesConfig Mines => BattleConfigs.Ability<AbilityMinesConfig>(AbilityConfig.Identifier.Mines);

    /// <summary>Returns where the mines land.</summary>
    /// <param name="validate">Moves the pattern out of impassable ground.</param>
    public static Vector2[] GetMinesShotPositions(Vector2 aimDirection, VehicleBehaviour vehicle, bool validate)
    {
        var (mines, center) = (Mines, vehicle.Position2d + aimDirection);
        if (validate)
        {
            center = MapSceneManager.Instance.ValidatePointWithImpassables(
                center, vehicle.Character.Position, mines.ExplosionRadius + mines.AimRadius);
        }

        return [.. mines.Positions.Select(position => center + OffsetOf(position, aimDirection, mines))];
    }

    protected override void PlaceMarkers()
    {
        var mines = Mines;
        for (var i = 0; i < Markers.Length; i++)
        {
            Markers[i].IsEnabled = i < mines.Positions.Count;
            if (Markers[i].IsEnabled)
                Markers[i].Transform.Position = (Behaviour.Position2d + Aim + OffsetOf(mines.Positions[i], Aim, mines)).ToVector3();
        }
    }

    private static Vector2 OffsetOf(Vector2 position, Vector2 aim, AbilityMinesConfig mines) =>
        position.Rotated(Vector2.SignedAngle(Vector2.Up, aim)).Normalized * mines.AimRadius;
}
