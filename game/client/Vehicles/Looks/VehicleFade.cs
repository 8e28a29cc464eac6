using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;

namespace Grimtread.Client.Vehicles.Looks;

/// <summary>Fades a vehicle's materials in and out, and switches its renderers off once it is fully transparent.</summary>
internal sealed class VehicleFade(Renderer[] renderers)
{
    private static readonly ValueName Transparency = "_Transparency";

    private readonly Material[] _materials =
        [.. renderers.Where(renderer => renderer.DrawnMaterial!.Has(Transparency)).Select(renderer => renderer.Material!)];

    private float _value = 1f;
    private float _start;
    private float _elapsed;
    private float _duration;
    private bool _isFading;

    /// <summary>The opacity that the current or last fade ends on.</summary>
    public float Target { get; private set; } = 1f;

    public bool IsVisible => Target != 0f;

    public void Reset()
    {
        Start(1f, 0f);
        Update(0f);
    }

    /// <param name="target">1 is opaque, 0 invisible.</param>
    public void Start(float target, float duration)
    {
        (_start, Target, _duration, _elapsed, _isFading) = (_value, target, duration, 0f, true);
        if (IsVisible)
            EnableRenderers(true);
    }

    public void Update(float deltaTime)
    {
        if (!_isFading)
            return;

        _elapsed += deltaTime;
        _isFading = _elapsed < _duration;
        _value = _isFading ? MathOperations.Lerp(_start, Target, _elapsed / _duration) : Target;
        foreach (var material in _materials)
            material.SetFloat(Transparency, _value);

        if (!_isFading && !IsVisible)
            EnableRenderers(false);
    }

    private void EnableRenderers(bool isEnabled)
    {
        foreach (var renderer in renderers)
            renderer.IsEnabled = isEnabled;
    }
}
