using Grimtread.Client.Art.Effects;
using Grimtread.Model.Maps;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;

namespace Grimtread.Client.Vehicles.Looks;

/// <summary>Scrolls a vehicle's tracks, spins its wheels, and plays its tyre marks and dust.</summary>
public sealed class VehicleRunningGear : VehiclePart
{
    private const float TrackScrollFactor = 0.03f;
    private const float MinDustInputSquared = 0.1f;
    private const float MaxDustSpeedRatio = 0.8f;

    public Renderer[] Tracks = [];
    public Transform[] Wheels = [];
    public TrailRenderer[] Trails = [];
    public ParticleGroup Dust = null!;
    public Color CityDustColor;
    public Color DesertDustColor;

    /// <summary>The wheels' rotation in degrees for each unit driven.</summary>
    public float WheelsRotationSpeed = 140f;

    public float TracksRotationSpeed = 60f;

    private float _trackOffset;
    private float _wheelAngle;

    public void ShowTracks(bool areShown)
    {
        foreach (var track in Tracks)
            track.Object.SetActive(areShown);
    }

    protected override void OnSetup()
    {
        var map = Behaviour.Battle.MapConfig.ConfigId;
        Dust.SetColor(
            map is MapConfig.Identifier.ControlSectors02 or MapConfig.Identifier.TeamDeathMatch01 ? DesertDustColor : CityDustColor);
    }

    protected override void OnViewUpdate(float deltaTime)
    {
        var movement = Behaviour.Movement;
        var frontSpeed = movement.LocalInstantVelocity.y;
        var isMoving = Behaviour.IsMoving && Behaviour.Visual.IsVisible && !Behaviour.IsLeaping;
        if (isMoving)
            Roll(frontSpeed * deltaTime);

        foreach (var trail in Trails)
            trail.IsEmitting = isMoving;

        var isSpeedingUp = isMoving && movement.MoveInput.SqrLength > MinDustInputSquared
            && movement.InstantVelocity.Length < MaxDustSpeedRatio * Config.ForwardMaxSpeed;
        if (isSpeedingUp && !Dust.IsEmitting)
            Dust.Transform.LocalRotation = Quaternion.Euler(0f, frontSpeed > 0f ? 0f : 180f, 0f);

        Dust.IsEmitting = isSpeedingUp;
    }

    protected override void StopUpdate()
    {
        Dust.Stop();
        foreach (var trail in Trails)
            trail.IsEmitting = false;
    }

    private void Roll(float distance)
    {
        _trackOffset = (_trackOffset + distance * TracksRotationSpeed * TrackScrollFactor) % 1f;
        foreach (var track in Tracks)
            track.Material!.MainTextureOffset = new Vector2(_trackOffset, 0f);

        _wheelAngle = (_wheelAngle + distance * WheelsRotationSpeed) % 360f;
        foreach (var wheel in Wheels)
            wheel.LocalRotation = Quaternion.AngleAxis(_wheelAngle, Vector3.Right);
    }
}
