/*
 * Eases a displayed radius towards the simulation's and passes it to the scaled art and to global
 * shader values. Enabling starts at InitialRadius; once the entity is set, each update moves the
 * radius on through Show. The keyword is global as well, so disabling must switch it off again for
 * the shaders that read it.
 */
using Grimtread.Model.Battle.DeathAreas;
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Vek.Simulation.Entities;
using Vector4 = System.Numerics.Vector4;

namespace Grimtread.Client.Battle.MapObjects;

/// <summary>Shows the shrinking safe circle of battle royal, which is centred on the origin.</summary>
public sealed class DeathAreaBehaviour : Component, IEntityBehaviour
{
    private const float Smoothing = 5;
    private const float MinShadedRadius = 0.5f;

    private static readonly ValueName EnabledKeyword = "DEATH_AREA_ENABLED";
    private static readonly ValueName DeathZoneData = "_DeathZoneData";

    /// <summary>Art of diameter 1 that is scaled to the circle; its height stays.</summary>
    public Transform ScaleContainer = null!;
    public Transform? Debug;
    public float InitialRadius = 300;

    private DeathArea? _deathArea;
    private float _currentRadius;

    IEntity IEntityBehaviour.Entity
    {
        get => _deathArea!;
        set => _deathArea = (DeathArea)value;
    }

    public void SetDebugData() => ShaderValues.Global.SetVector(DeathZoneData, new Vector4(0, 0, _currentRadius, 0));

    protected override void OnEnabled()
    {
        ShaderValues.Global.SetKeyword(EnabledKeyword, true);
        Show(InitialRadius);
    }

    protected override void OnDisabled() => ShaderValues.Global.SetKeyword(EnabledKeyword, false);

    protected override void OnUpdate()
    {
        // At 60 frames per second each step closes a twelfth of the gap: from 300 towards 240 the
        // first step gives 295.
        if (_deathArea != null)
            Show(MathOperations.Lerp(_currentRadius, _deathArea.Radius, FrameTime.Delta * Smoothing));
    }

    private void Show(float radius)
    {
        _currentRadius = radius;
        // The art has diameter 1, so a radius of 300 needs a scale of 600.
        ScaleContainer.LocalScale = new Vector3(2 * radius, ScaleContainer.LocalScale.y, 2 * radius);
        Debug?.LocalScale = Vector3.One * (2 * radius);
        // The shader value is the squared radius, so 30 is passed as 900. At 0.5 or less nothing
        // is written and the last larger value stays in force.
        if (radius > MinShadedRadius)
            ShaderValues.Global.SetVector(DeathZoneData, new Vector4(0, 0, radius * radius, 0));
    }
}
