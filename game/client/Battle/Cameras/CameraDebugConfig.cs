/*
 * Lets a developer tune the battle camera by hand. Create builds the sliders and buttons and
 * remembers the camera's local pose as the default, and each update writes the slider values back
 * to the camera. Closing the panel hides only its contents, not the object that carries this
 * component, so the sliders keep overriding other changes to the camera's local pose, such as the
 * tutorial's zoom.
 */
using System.Globalization;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Cameras;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>A developer panel whose sliders set the camera's pitch, distance behind the rig and height.</summary>
public sealed class CameraDebugConfig : Component
{
    private Transform _camera = null!;
    private Quaternion _defaultRotation;
    private Vector3 _defaultPosition;
    private Slider _angle = null!;
    private Slider _offset = null!;
    private Slider _zoom = null!;

    /// <summary>Builds the closed panel at the left edge of a canvas.</summary>
    public static CameraDebugConfig Create(Transform canvas, Camera camera)
    {
        var root = UIKit.Group(canvas, "camera panel");
        var opened = UIFactory.Panel(root).At(Alignment.Left, 20, 0, 420, 380);
        var open = UIFactory.QuietButton(root, "Camera").At(Alignment.Left, 20, 0, 180, 64);
        var panel = root.Object.Add(new CameraDebugConfig
        {
            _camera = camera.Transform, _defaultPosition = camera.Transform.LocalPosition,
            _defaultRotation = camera.Transform.LocalRotation,
        });
        panel._angle = AddSlider(opened.Transform, row: 0, 30, 90);
        panel._offset = AddSlider(opened.Transform, row: 1, -50, 0);
        panel._zoom = AddSlider(opened.Transform, row: 2, 15, 60);
        UIFactory.QuietButton(opened.Transform, "Reset").At(Alignment.Bottom, -100, 20, 180, 64).Clicked += panel.Reset;
        UIFactory.QuietButton(opened.Transform, "Close").At(Alignment.Bottom, 100, 20, 180, 64).Clicked += () => SetOpen(false);
        open.Clicked += () => SetOpen(true);
        // Needs all three sliders in place. Without it, the first update would move the camera to
        // the sliders' initial values.
        panel.Reset();
        SetOpen(false);
        return panel;

        void SetOpen(bool isOpen)
        {
            opened.Object.SetActive(isOpen);
            open.Object.SetActive(!isOpen);
        }
    }

    /// <summary>
    /// Takes the pose from when the panel was created. For a camera 48 units away at a pitch of 58
    /// degrees and a focus offset of -1.6, that is 58, about -27 and about 40.7, all within the
    /// sliders' ranges.
    /// </summary>
    public void Reset() =>
        (_angle.Value, _offset.Value, _zoom.Value) = (_defaultRotation.EulerAngles.x, _defaultPosition.z, _defaultPosition.y);

    protected override void OnUpdate()
    {
        _camera.LocalRotation = Quaternion.Euler(_angle.Value, 0, 0);
        _camera.LocalPosition = new Vector3(0, _zoom.Value, _offset.Value);
    }

    private static Slider AddSlider(Transform parent, int row, float min, float max)
    {
        // Rows are 84 apart: 30, 114 and 198 below the top.
        var slider = UIFactory.Slider(parent).At(Alignment.Top, -50, -30 - row * 84, 260, 48);
        var label = UIFactory.Label(parent, "").At(Alignment.Top, 150, -30 - row * 84, 100, 48);
        (slider.MinValue, slider.MaxValue) = (min, max);
        slider.Changed += value => label.Value = value.ToString("0.0", CultureInfo.InvariantCulture);
        return slider;
    }
}
