using Grimtread.Client.Art.Hangar;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Hangar;

/// <summary>Builds the hangar of the lobby scene: hall, display, camera and effects.</summary>
public static class HangarBuilder
{
    private const float CameraDistance = 10.3f;
    private const float CameraTilt = 11f;
    private const float VehicleYaw = 222f;

    private static readonly Material Glow = new("glow");

    public static void Build()
    {
        SceneLight.Current = HangarHall.LiveLight;
        HangarHall.Build();

        var root = new SceneObject("hangar");
        var display = new SceneObject("display", root.Transform);
        display.Transform.SetPositionAndRotation(Vector3.Up * HangarHall.TableHeight, Quaternion.Euler(0f, VehicleYaw, 0f));

        var horizontal = new SceneObject("camera pivot horizontal", root.Transform).Transform;
        horizontal.LocalPosition = new Vector3(0f, 1f, 0f);
        var vertical = new SceneObject("camera pivot vertical", horizontal).Transform;
        vertical.LocalEulerAngles = new Vector3(CameraTilt, 0f, 0f);
        var camera = new SceneObject("camera", vertical);
        camera.Transform.LocalPosition = new Vector3(0f, 0f, -CameraDistance);
        camera.Add(new HangarCameraFit
        {
            Camera = camera.Add(new Camera { Background = Theme.PanelDeep, Near = 0.5f, Far = 60f, ReusesUnchangedFrame = true }),
        });

        root.Add(new SelectedVehicleContainer
        {
            SelectedVehicle = display.Add(new SelectedVehicle { PositionContainer = display.Transform }),
            CameraPivotHorizontal = horizontal,
            CameraPivotVertical = vertical,
            ParticleUpgrade = AddCelebration(root, Theme.OwnVehicle, speed: 9f, gravity: 7f),
            ParticleSkin = AddCelebration(root, Theme.Ally, speed: 4f, gravity: -2f),
        });
    }

    private static ParticleSystem AddCelebration(SceneObject root, Color color, float speed, float gravity) =>
        new SceneObject("celebration", root.Transform).Add(new ParticleSystem
        {
            PlaysAtOnce = false, Burst = 70, Duration = 0.1f, Gravity = gravity, Drag = 1f, EndSize = 0f,
            StartColor = color, StartSize = new(0.12f, 0.3f), StartSpeed = new(speed * 0.4f, speed), StartLifetime = new(0.8f, 1.6f),
            Emitter = new Emitter { Position = new Vector3(0f, 1.4f, 0f), Scale = new Vector3(3f, 1f, 3f), Angle = 180f },
            SharedMaterial = Glow,
        });
}
