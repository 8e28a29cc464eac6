using Grimtread.Client.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Simulation.Client;

namespace Grimtread.Client.Hud.Minimap;

/// <summary>Keeps a marker per vehicle on the minimap. Enemies show only while they are visible and near an allied vehicle.</summary>
public sealed class MinimapWidget : Component
{
    private const float VisibleDistanceSqr = 22f * 22f;

    public required RectTransform Root;

    /// <summary>The container of the terrain and the markers; rotated by 180 degrees for the team that sees the map flipped.</summary>
    public required RectTransform ContainerFlip;

    /// <summary>All markers; their number limits how many vehicles the minimap can show.</summary>
    public required MinimapPlayer[] Markers;

    protected override void OnUpdate()
    {
        ContainerFlip.LocalEulerAngles = new Vector3(0f, 0f, MapFlip.IsFlipped ? 180f : 0f);
        foreach (var marker in Markers)
            marker.DropDeadVehicle();

        foreach (var view in CharacterManager.Instance.Storage.CharacterBehaviours)
        {
            if (view is VehicleBehaviour { IsAlive: true } vehicle && FindMarker(vehicle) == null)
                FindMarker(null)?.Follow(vehicle);
        }

        foreach (var marker in Markers)
            marker.Object.SetActive(marker.Vehicle is { } vehicle && (vehicle.IsAlly || IsVisible(vehicle)));
    }

    private MinimapPlayer? FindMarker(VehicleBehaviour? vehicle)
    {
        foreach (var marker in Markers)
        {
            if (marker.Vehicle == vehicle)
                return marker;
        }

        return null;
    }

    private bool IsVisible(VehicleBehaviour enemy)
    {
        if (!enemy.IsVisible)
            return false;

        foreach (var marker in Markers)
        {
            if (marker.Vehicle is { IsAlly: true } ally && Vector2.SqrDistance(ally.Position2d, enemy.Position2d) <= VisibleDistanceSqr)
                return true;
        }

        return false;
    }
}
