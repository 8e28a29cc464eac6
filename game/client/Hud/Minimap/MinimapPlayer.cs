using Grimtread.Client.Vehicles;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Minimap;

/// <summary>The marker of one vehicle on the minimap.</summary>
public sealed class MinimapPlayer : Component
{
    private const float HeroScale = 1.35f;

    public required Image Dot;
    public required MapConfig Map;

    private int _characterId;

    /// <summary>The followed vehicle, or null while the marker is free.</summary>
    public VehicleBehaviour? Vehicle { get; private set; }

    /// <summary>Maps a ground position to the map image: corner AA to (0, 0), corner BB to (1, 1), anything outside to the edge.</summary>
    public static Vector2 Project(MapConfig map, Vector2 position)
    {
        var share = (position - map.MapSizeAA) / (map.MapSizeBB - map.MapSizeAA);
        return new Vector2(Math.Clamp(share.x, 0f, 1f), Math.Clamp(share.y, 0f, 1f));
    }

    public void Follow(VehicleBehaviour vehicle)
    {
        (Vehicle, _characterId) = (vehicle, vehicle.Character.CharacterId);
        Dot.Color = vehicle.IsHeroOwner ? Theme.OwnVehicle : vehicle.IsAlly ? Theme.Ally : Theme.Enemy;
        Transform.LocalScale = Vector3.One * (vehicle.IsHeroOwner ? HeroScale : 1f);

        // The hero is drawn over the allies, and the allies over the enemies.
        Transform.SiblingIndex = vehicle.IsEnemy ? 0 : Transform.Parent!.ChildCount - (vehicle.IsHeroOwner ? 1 : 2);
    }

    /// <summary>Frees the marker when its vehicle has died, even if the pooled view already stands for another character.</summary>
    public void DropDeadVehicle()
    {
        if (!Vehicle.Exists() || !Vehicle.IsAlive || Vehicle.Character.CharacterId != _characterId)
            Vehicle = null;
    }

    protected override void OnLateUpdate()
    {
        if (Vehicle != null)
            Dot.Rect.AnchoredPosition = Project(Map, Vehicle.Position2d) * ((RectTransform)Transform.Parent!).Size;
    }
}
