/*
 * Polls the vehicle's ability state in each late update and keeps the ring under the vehicle while
 * it shows. UpdateIndicatorState acts on changes alone: it switches the ring on or off, colours it
 * and plays a short scale punch. StopUpdate goes through the same method to hide the ring.
 */
using Grimtread.Model.Battle.Characters;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>The turning ring under a vehicle whose ability is ready, or is being aimed by the player.</summary>
public sealed class VehicleAbilityIndicator : VehiclePart
{
    public MeshRenderer MeshRenderer = null!;
    public Color InUseColor;
    public Color HeroColor;
    public Color AllyColor;
    public Color EnemyColor;

    /// <summary>The ring's rotation speed while the ability is aimed, in degrees per second.</summary>
    public float InUseRotateSpeed = 220f;

    public float DefaultRotateSpeed = 45f;
    public float ScaleAnimationDuration = 0.2f;
    public Vector3 ScalePunch = Vector3.One * 1.2f;

    private AbilityIndicatorState _state = AbilityIndicatorState.NotActive;
    private Tween? _punch;
    private float _yaw;

    /// <summary>
    /// The player's own vehicle is tested first, then enemies; what remains is an ally.
    /// </summary>
    private Color SideColor => Behaviour.IsHeroOwner ? HeroColor : Behaviour.IsEnemy ? EnemyColor : AllyColor;

    public void UpdateIndicatorState(AbilityIndicatorState state)
    {
        // Without this, the per-frame call would restart the punch each time.
        if (state == _state)
            return;

        _state = state;
        _punch?.Kill();
        // A punch killed midway leaves the scale off, and the next one would start from there.
        MeshRenderer.Transform.LocalScale = Vector3.One;
        // Relies on the enum's order: states above NotActive show the ring.
        MeshRenderer.Object.SetActive(state > AbilityIndicatorState.NotActive);
        if (!MeshRenderer.Object.IsActive)
            return;

        MeshRenderer.Material!.Color = state == AbilityIndicatorState.InUse ? InUseColor : SideColor;
        _punch = MeshRenderer.Transform.TweenPunchScale(ScalePunch, ScaleAnimationDuration, swings: 1);
    }

    protected override void OnViewLateUpdate(float deltaTime)
    {
        UpdateIndicatorState(Behaviour.GetAbilityIndicator());
        if (!MeshRenderer.Object.IsActive)
            return;

        // The remainder keeps the angle small: 350 degrees plus 0.1 seconds at 220 gives 372,
        // stored as 12.
        _yaw = (_yaw + (_state == AbilityIndicatorState.InUse ? InUseRotateSpeed : DefaultRotateSpeed) * deltaTime) % 360f;
        // Sets the world rotation, so the ring doesn't turn with the vehicle.
        Transform.SetPositionAndRotation(Behaviour.Position2d.ToVector3(), Quaternion.Euler(0f, _yaw, 0f));
    }

    protected override void StopUpdate() => UpdateIndicatorState(AbilityIndicatorState.NotActive);
}
