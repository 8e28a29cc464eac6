using Grimtread.Client.Lobby.Home;
using Vek.Core.Geometry;
using Vek.Engine.Device;
using Vek.Engine.Input;
using Vek.Engine.Objects;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Lobby.Hangar;

/// <summary>The invisible area over the hangar: a drag turns the camera, a click opens the vehicle list.</summary>
public sealed class VehicleRotationArea : Component, IPointerDown, IPointerUp
{
    private const float ClickThreshold = 50f;
    private const float TurnAcrossScreen = 540f;
    private const float MaxTilt = 10f;

    private int? _touchId;
    private bool _isClick;
    private Vector2 _startPosition;
    private float _startYaw;
    private float _startTilt;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (_touchId != null || SelectedVehicleContainer.Instance is not { } hangar)
            return;

        (_touchId, _startPosition, _isClick) = (pointer.Id, pointer.Position, true);
        _startYaw = hangar.CameraPivotHorizontal.LocalEulerAngles.y;
        _startTilt = hangar.CameraPivotVertical.LocalEulerAngles.x;
        hangar.StopReset();
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (_touchId != pointer.Id)
            return;

        Release();
        var isLifted = Touches.TryGet(pointer.Id, out var touch) && touch.Phase == TouchPhase.Ended; // and not cancelled
        var isClick = isLifted && _isClick && Vector2.Distance(pointer.Position, _startPosition) <= ClickThreshold;
        if (isClick && UIManager.Instance.IsWindowOpened<LobbyMainInterface>())
            UIManager.Instance.GetWindow<LobbyMainInterface>()!.OnButtonVehicle();
    }

    protected override void OnUpdate()
    {
        if (_touchId is not { } id || SelectedVehicleContainer.Instance is not { } hangar)
            return;

        if (!Touches.TryGet(id, out var touch))
        {
            Release();
            return;
        }

        var drag = touch.Position - _startPosition;
        _isClick &= drag.Length <= ClickThreshold;
        var yaw = drag.x / DeviceInfo.ScreenWidth * TurnAcrossScreen;
        var tilt = MaxTilt * MathOperations.Clamp01(-drag.y / DeviceInfo.ScreenHeight * 4f);
        hangar.CameraPivotHorizontal.LocalEulerAngles = new Vector3(0f, _startYaw + yaw, 0f);
        hangar.CameraPivotVertical.LocalEulerAngles = new Vector3(_startTilt + tilt, 0f, 0f);
    }

    protected override void OnDisabled() => Release();

    private void Release()
    {
        _touchId = null;
        SelectedVehicleContainer.Instance?.Reset();
    }
}
