using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>Two stored placements of an object: one for the main screen, one for the box drop.</summary>
public sealed class VehicleLobbyPositioning : Component
{
    public LobbyPositioningData MainMenuData { get; init; } = new(Vector3.Zero, Vector3.Zero, Vector3.One);

    public LobbyPositioningData BoxDropData { get; init; } = new(Vector3.Zero, Vector3.Zero, Vector3.One * 0.3f);

    public void ConfigurateForMainMenu() => ConfigurateOffsets(MainMenuData);

    public void ConfigurateForDrop() => ConfigurateOffsets(BoxDropData);

    public void ConfigurateOffsets(LobbyPositioningData positioningData) =>
        (Transform.LocalPosition, Transform.LocalEulerAngles, Transform.LocalScale) = positioningData;

    /// <summary>A local pose, with the rotation as Euler angles in degrees.</summary>
    public readonly record struct LobbyPositioningData(Vector3 Position, Vector3 Rotation, Vector3 Scale);
}
