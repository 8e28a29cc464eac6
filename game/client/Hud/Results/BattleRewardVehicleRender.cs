using Grimtread.Client.Art.Registries;
using Grimtread.Client.Lobby.Hangar;
using Grimtread.Model.Vehicles;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Templates;

namespace Grimtread.Client.Hud.Results;

/// <summary>Renders a vehicle's lobby model into a texture, on a stage far away from the battlefield.</summary>
public sealed class BattleRewardVehicleRender : Component
{
    public const int Width = 900;
    public const int Height = 540;

    /// <summary>The height of the screen, in pixels, above which the window would show the texture magnified.</summary>
    private const int MagnifyingHeight = 1080;

    private const float RestingYaw = 145f;
    private const float SwayDegrees = 10f;
    private const float SwaysPerSecond = 0.08f;

    private static readonly Vector3 StagePosition = new(-1000f, 0f, 0f);

    public required RenderTexture Texture;
    public required Transform Turntable;

    public static BattleRewardVehicleRender Create(VehicleConfig.Identifier vehicle, byte skinId)
    {
        var stage = new SceneObject("reward vehicle");
        stage.Transform.Position = StagePosition;
        var texture = new RenderTexture("reward vehicle", Width, Height)
        {
            AntiAliasing = DeviceInfo.ScreenHeight > MagnifyingHeight ? 2 : 1,
        };
        var camera = new SceneObject("camera", stage.Transform)
            .Add(new Camera { Target = texture, Background = Color.Clear, FieldOfView = 20f });
        camera.Transform.LocalPosition = new Vector3(0f, 4.9f, -10.8f);
        camera.Transform.LookAt(StagePosition + Vector3.Up * 0.7f);
        var turntable = new SceneObject("turntable", stage.Transform).Transform;
        AddModel(turntable, vehicle, skinId);
        return stage.Add(new BattleRewardVehicleRender { Texture = texture, Turntable = turntable });
    }

    protected override void OnUpdate() =>
        Turntable.LocalEulerAngles = new Vector3(0f, RestingYaw + SwayDegrees * MathF.Sin(FrameTime.Cycle(SwaysPerSecond) * MathF.Tau), 0f);

    protected override void OnDestroyed() => Texture.Destroy();

    private static void AddModel(Transform turntable, VehicleConfig.Identifier vehicle, byte skinId)
    {
        var registry = VehiclesRegistry.Instance!;
        if (ObjectTemplates.Create(registry.GetLobby(vehicle, isOpened: true), turntable) is not { } model)
            return;

        if (model.Get<LobbyVehicleVisual>() is not { } visual)
        {
            Log.Error($"selected vehicle :: the lobby model of {vehicle} has no {nameof(LobbyVehicleVisual)}");
            return;
        }

        visual.SkinTextures = registry.GetSkinTextures(vehicle);
        visual.ChangeSkin(skinId);
    }
}
