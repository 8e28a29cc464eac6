using Grimtread.Client.Art;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Battle.Cameras;
using Grimtread.Client.Hud;
using Grimtread.Client.Vehicles.Audio;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Cameras;
using Vek.Engine.Objects;
using Vek.Engine.Sound;

namespace Grimtread.Client.Battle;

/// <summary>Builds what every battle needs besides its map: the camera rig and the interface canvas.</summary>
public static class BattleSceneBuilder
{
    // At 16:9 this shows 23 units to each side, 17 ahead and 15 behind. The lead brings the rest of a gun's range into view.
    private const float CameraDistance = 48;
    private const float CameraPitch = 58;
    private const float FieldOfView = 30;

    // The slant shows more ahead than behind; looking slightly short of the rig evens that out.
    private const float FocusOffset = -1.6f;

    public static void Build()
    {
        BuildCameraRig();
        BattleHud.Build();
    }

    private static void BuildCameraRig()
    {
        var rig = new SceneObject("camera rig");
        var shake = new SceneObject("shake", rig.Transform).Transform;
        var camera = new SceneObject("camera", shake).Add(
            new Camera { FieldOfView = FieldOfView, Near = 12, Far = 90, Background = SceneryColors.Earth });
        var rotation = Quaternion.Euler(CameraPitch, 0, 0);
        camera.Transform.LocalRotation = rotation;
        camera.Transform.LocalPosition = new Vector3(0, 0, FocusOffset) - rotation * Vector3.Forward * CameraDistance;

        // On the ground, so that distances to sounds are those on the map.
        new SceneObject("listener", rig.Transform).Add<AudioBehaviour>().Object.Add<AudioListener>();
        AddSnow(rig.Transform);
        rig.Add(new CameraBehaviour
        {
            Camera = camera,
            ShakeTransform = shake,
            MyShotShakeData = CreateShake(size: 0.13f, seconds: 0.2f),
            HitShakeData = CreateShake(size: 0.3f, seconds: 0.3f),
            NearbyShotShakeData = CreateShake(size: 0.1f, seconds: 0.25f),
        });
    }

    private static void AddSnow(Transform rig)
    {
        var snow = new SceneObject("snow", rig);
        snow.Transform.LocalPosition = new Vector3(0, 9, -4);
        snow.Add(Particles.Snowfall(new Vector3(60, 10, 44)));
        snow.Add(new CameraSnow { MapsWithSnow = [MapConfig.Identifier.Trial] });
    }

    private static CameraShakeData CreateShake(float size, float seconds)
    {
        // The lift keeps one component positive, which the shaker needs to pick the shake in any direction.
        var (push, lift) = (new Curve(new CurveKey(0, size)), new Curve(new CurveKey(0, size / 3)));
        return new CameraShakeData { Duration = seconds, ShakeAnimations = [new(push, lift, push)] };
    }
}
