using Grimtread.Client.Platform.Audio;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Sound;

namespace Grimtread.Client.Vehicles.Audio;

/// <summary>A one-shot sound that stays with a vehicle and is muted while that vehicle is a hidden enemy.</summary>
public sealed class FollowingSound : Component
{
    public AudioSource Source = null!;

    private VehicleBehaviour? _vehicle;
    private double _endTime;
    private bool _isAudible = true;

    public void Init(AudioClipInfo info, VehicleBehaviour vehicle)
    {
        _vehicle = vehicle;
        _endTime = FrameTime.RealElapsed + info.AudioClip.Length;
        Source.Play(info);
    }

    protected override void OnLateUpdate()
    {
        if (!_vehicle.Exists() || FrameTime.RealElapsed > _endTime)
        {
            Object.Destroy();
            return;
        }

        Transform.Position = _vehicle.Transform.Position;
        if (_isAudible == (_vehicle.IsVisible || !_vehicle.IsEnemy))
            return;

        _isAudible = !_isAudible;
        Source.IsMuted = !_isAudible;
    }
}
