using Grimtread.Client.Art.Hangar;
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;
using Vek.Engine.Templates;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Hangar;

/// <summary>The templates of the models that stand in the hangar.</summary>
public static class LobbyModels
{
    // Wider vehicles are scaled down, or they would reach under the panels beside them.
    private const float MaxWidth = 2.75f;

    private static readonly Material Paint = new("lobby_vehicle");
    private static readonly Texture Primer = Skin.Camouflage("primer", Theme.PanelEdge, Theme.PanelEdge, Theme.PanelRaised, seed: 1);

    public static void Register()
    {
        var registry = VehiclesRegistry.Instance!;
        foreach (var vehicle in registry.Vehicles)
        {
            ObjectTemplates.Register(vehicle.Lobby, () => BuildVehicle(vehicle.Vehicle, vehicle.SkinTextures));
            ObjectTemplates.Register(vehicle.LobbyLocked, () => BuildVehicle(vehicle.Vehicle, [Primer]));
        }

        ObjectTemplates.Register(registry.Box, BuildBox);
    }

    private static SceneObject BuildVehicle(VehicleConfig.Identifier identifier, IReadOnlyList<Texture> skins)
    {
        var root = new SceneObject(identifier.ToString());
        var model = VehicleModels.Get(identifier);
        var view = VehicleView.Create(model, skins[0], root.Transform);
        var body = view.Object;
        var scale = Math.Min(1f, MaxWidth / model.Size.x);
        body.Transform.LocalScale *= scale;
        view.Turret.LocalRotation = Quaternion.Euler(0f, -16f, 0f);
        var parts = body.AllInChildren<Renderer>(includeInactive: true).ToLookup(part => part.SharedMaterial == view.Paint);
        view.Remove();
        foreach (var part in parts[true])
            part.SharedMaterial = Paint;

        return root.Add(new LobbyVehicleVisual
        {
            Body = body,
            Renderers = [.. parts[true]],
            ExtraRenderers = [.. parts[false]],
            Shadow = root.Add(new GroundShadow { Size = model.Size * scale, Height = 1f }),
            SkinTextures = skins,
        }).Object;
    }

    private static SceneObject BuildBox()
    {
        var root = new SceneObject("reward box");
        var body = new SceneObject("body", root.Transform);
        var walls = Enumerable.Range(0, 4).Select(_ => Part("wall", RewardBoxModel.Wall)).ToList();
        var lid = Part("lid", RewardBoxModel.Lid);
        var visual = root.Add(new LobbyVehicleVisual
        {
            Body = body,
            Renderers = [.. walls, lid],
            Shadow = body.Add(new GroundShadow { Size = Vector2.One * (RewardBoxModel.HalfWidth * 2f), Height = 1f }),
            IsDummy = true,
        });
        root.Add(new LobbyBoxAudio());
        return root.Add(new LobbyBoxVisual
        {
            Visual = visual,
            Walls = [.. walls.Select(wall => wall.Transform)],
            Lid = lid.Transform,
            Animator = root.Add(new Animator { Plan = LobbyBoxVisual.Graph }),
        }).Object;

        MeshRenderer Part(string name, Mesh mesh) =>
            new SceneObject(name, body.Transform).Add(new MeshRenderer { Mesh = mesh, SharedMaterial = Paint });
    }
}
