/*
 * Runs a wreck's hull from enabling to full dissolve on one scaled clock. Enabling resets the
 * clock and the contact state, and updates advance the age until the dissolve starts. A hide event
 * hurries the clock, while contact with a second living vehicle switches the object off early.
 * Disabling puts the dissolve state back to 1, so that the next use starts with a whole hull.
 */
using Grimtread.Client.Art.Effects;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Grimtread.Client.Vehicles.Wrecks;

/// <summary>The hull of a wreck: vehicles can push it until it dissolves.</summary>
public sealed class VehicleCorpse : Component
{
    private const int NoCollisionVehicleId = 0;
    private const float HurriedHideFactor = 5f;
    private const float ParticlesEndState = 0.3f;
    private const float ShadowsEndState = 0.6f;
    private static readonly ValueName DissolveState = "_DissolveState";

    public Renderer[] Renderers = [];
    public GroundShadow[] Shadows = [];
    public Collider[] Colliders = [];
    public ParticleGroup Particles = null!;
    public float DissolveStartTime = 5f;
    public float DissolveDuration = 1.5f;

    private readonly EventObserver<HideCorpseEvent> _hideObserver = new();
    private float _age;
    private float _hideFactor;
    private int _touchingVehicleId;

    protected override void OnEnabled()
    {
        (_age, _hideFactor, _touchingVehicleId) = (0f, 1f, NoCollisionVehicleId);
        EnableColliders(true);
        Particles.Play();
        _hideObserver.Subscribe(OnHideCorpse);
    }

    protected override void OnDisabled()
    {
        SetDissolveState(1f);
        _hideObserver.Unsubscribe();
    }

    protected override void OnUpdate()
    {
        // The factor scales the whole clock, so a hurried wreck dissolves faster without separate
        // timing.
        _age += FrameTime.Delta * _hideFactor;
        if (_age <= DissolveStartTime)
            return;

        EnableColliders(false);
        // Falls from 1 to 0. With the defaults, age 5.75 gives 1 - 0.75 / 1.5 = 0.5: the shadows
        // are already off, while the particles run on until the state reaches 0.3, at about age
        // 6.05.
        var state = 1f - MathOperations.Clamp01((_age - DissolveStartTime) / DissolveDuration);
        SetDissolveState(state);
        if (state <= ParticlesEndState)
            Particles.Stop();
    }

    // A wreck that is caught between two vehicles would block both.
    protected override void OnContactBegin(Contact contact)
    {
        if (contact.Other.Get<VehicleBehaviour>() is not { IsAlive: true } vehicle)
            return;

        // Repeated contacts by the same vehicle, such as with several colliders, change nothing.
        if (_touchingVehicleId == NoCollisionVehicleId)
            _touchingVehicleId = vehicle.VehicleId;
        else if (_touchingVehicleId != vehicle.VehicleId)
            Object.SetActive(false);
    }

    protected override void OnContactEnd(Contact contact)
    {
        // Skips the IsAlive check made on begin, so a vehicle that died while touching still
        // clears the id.
        if (contact.Other.Get<VehicleBehaviour>() != null)
            _touchingVehicleId = NoCollisionVehicleId;
    }

    /// <summary>
    /// Max skips the rest of the wait but keeps the progress of a dissolve under way. At factor 5,
    /// the default 1.5 seconds shrink to 0.3.
    /// </summary>
    private void OnHideCorpse(HideCorpseEvent e) => (_hideFactor, _age) = (HurriedHideFactor, MathF.Max(_age, DissolveStartTime));

    private void EnableColliders(bool isEnabled)
    {
        foreach (var collider in Colliders)
            collider.IsEnabled = isEnabled;
    }

    private void SetDissolveState(float state)
    {
        foreach (var renderer in Renderers)
            renderer.Material!.SetFloat(DissolveState, state);

        foreach (var shadow in Shadows)
            shadow.IsEnabled = state > ShadowsEndState;
    }
}
