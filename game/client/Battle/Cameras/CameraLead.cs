using Grimtread.Client.Vehicles;
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.Input;

namespace Grimtread.Client.Battle.Cameras;

/// <summary>
/// Chooses where the camera looks ahead of the tracked vehicle: toward the pointer, the aim or the movement, or its idle offset.
/// </summary>
public sealed class CameraLead
{
    private const float DelayAfterAim = 1;

    // Units ahead of the vehicle that are on screen without a lead.
    private const float ViewAhead = 17;

    private readonly CameraFollowData _moveFollowData = new(5, 0.3f, Vector2.Zero);
    private readonly CameraFollowData _aimFollowData = new(5, 3, Vector2.Zero);
    private float _aimHoldLeft;

    public CameraFollowData DefaultFollowData { get; } = new(1, 1, Vector2.Up);

    public void Reset() => _aimHoldLeft = 0;

    public CameraFollowData Choose(VehicleBehaviour vehicle)
    {
        var config = vehicle.VehicleConfig;
        if (vehicle.IsHeroOwner && vehicle.Battle.InputController is { IsPointerInput: true, IsActive: true } input)
        {
            // Leading by the aim would slide the ground under a still pointer. A talent can take the ability's range off the screen, where
            // the pointer can't follow.
            _aimFollowData.Offset = MathF.Max(config.AimOffset, (vehicle.AbilityInUse?.MaxRange ?? 0) - ViewAhead);
            _aimFollowData.NormalizedOffset = input.IsInversedInput ? -PointerDeflection() : PointerDeflection();
            return _aimFollowData;
        }

        if (vehicle.IsAiming)
        {
            _aimHoldLeft = DelayAfterAim;
            _aimFollowData.Offset = config.AimOffset + (vehicle.IsMoving ? 0 : config.AmmoMaxRangeStanding - config.AmmoMaxRangeMoving);
            _aimFollowData.NormalizedOffset = (vehicle.IsHeroOwner ? vehicle.Aiming.Aim : vehicle.Character.Aim).Normalized;
            return _aimFollowData;
        }

        _aimHoldLeft -= FrameTime.Delta;
        if (_aimHoldLeft > 0)
            return _aimFollowData;

        _moveFollowData.NormalizedOffset = vehicle.Character.MoveInput;
        return vehicle.IsMoving ? _moveFollowData : DefaultFollowData;
    }

    // The pointer's offset from the middle of the window in half heights, at most 1 long.
    private static Vector2 PointerDeflection()
    {
        if (!Mouse.IsPresent)
            return Vector2.Zero;

        var middle = new Vector2(DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight) / 2;
        return Vector2.MoveTowards(Vector2.Zero, (Mouse.Position - middle) / middle.y, 1);
    }
}
