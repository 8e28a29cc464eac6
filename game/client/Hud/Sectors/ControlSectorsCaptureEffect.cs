using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Sectors;

/// <summary>A letter that rises from a captured point and flies into the sector strip.</summary>
public sealed class ControlSectorsCaptureEffect : Component
{
    private const float FlightSeconds = 0.7f;
    private const float Rise = 200f;
    private const float MaxSwing = 200f;

    public required Text Label;
    public required CanvasGroup Group;
    public required SceneObject AllyLook;
    public required SceneObject EnemyLook;

    private Tween? _flight;

    public bool IsFlying => _flight is { IsPlaying: true };

    /// <summary>Starts the flight. A capture point outside the screen shows nothing.</summary>
    public void Animate(SceneObject source, ControlSectorsPointWidget target, byte teamIndex)
    {
        if (Camera.Main?.WorldToScreen(source.Transform.Position) is not { z: > 0f, x: >= 0f, y: >= 0f } start
            || start.x > DeviceInfo.ScreenWidth || start.y > DeviceInfo.ScreenHeight)
            return;

        Label.Value = target.Letter;
        AllyLook.SetActive(teamIndex == LocalPlayer.Current.TeamIndex);
        EnemyLook.SetActive(!AllyLook.IsActive);
        Transform.Position = start with { z = 0f };
        Transform.LocalScale = Vector3.Zero;
        var pixelsPerUnit = Transform.Parent!.Scale.x;
        var swing = Random.Instance.Range(-MaxSwing, MaxSwing) * pixelsPerUnit;
        _flight?.Kill();
        _flight = new Sequence(this)
            .Append(Group.TweenAlpha(1f, 0.5f))
            .Join(Swell(2.5f, 0.3f, 0.2f))
            .Join(Transform.TweenPosition(Transform.Position + Vector3.Up * (Rise * pixelsPerUnit), 0.3f).Ease(Ease.OutBack).Delay(0.2f))
            .Append(Swell(1.8f, 0.3f * FlightSeconds, 0.7f * FlightSeconds))
            .Join(Transform.TweenJumpSideways(target.Transform.Position, swing, FlightSeconds).Ease(Ease.InSine))
            .Append(Group.TweenAlpha(0f, 0.2f));
    }

    protected override void OnDisabled()
    {
        _flight?.Kill();
        Group.Alpha = 0f;
    }

    private Tween Swell(float scale, float upSeconds, float downSeconds) =>
        new Sequence(this).Append(Transform.TweenScale(scale, upSeconds)).Append(Transform.TweenScale(1f, downSeconds)).Ease(Ease.InSine);
}
