using Grimtread.Client.Unplaced.Lobby;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Templates;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>Renders each vehicle that a league card asks for into a texture of its own.</summary>
public sealed class LeagueWindow3DVehiclesStorage : Component
{
    private const int Resolution = 256;
    private const float RigSpacing = 1000f;

    private readonly Dictionary<VehicleConfig.Identifier, RenderTexture> _cached3DVehicles = [];
    private SceneObject? _vehicle3DContainer;

    public RenderTexture Get3DVehicle(VehicleConfig.Identifier vehicle)
    {
        if (_cached3DVehicles.TryGetValue(vehicle, out var cached))
            return cached;

        // The rigs stand far below the hangar and far apart, so that no camera sees anything but its own vehicle.
        _vehicle3DContainer ??= new SceneObject("league vehicles");
        var rig = ObjectTemplates.Create<Camera3DItem>(_vehicle3DContainer.Transform)!;
        rig.Transform.LocalPosition = new Vector3(-RigSpacing * _cached3DVehicles.Count, -RigSpacing, 0f);
        var texture = new RenderTexture(vehicle.ToString(), Resolution, Resolution) { AntiAliasing = 2 };
        rig.SetRenderTexture(texture);
        rig.SetVehicle(vehicle);
        return _cached3DVehicles[vehicle] = texture;
    }

    protected override void OnEnabled() => _vehicle3DContainer?.SetActive(true);

    protected override void OnDisabled() => _vehicle3DContainer?.SetActive(false);

    protected override void OnDestroyed() => _vehicle3DContainer?.Destroy();
}
