using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Particles;

namespace Grimtread.Client.Art.Effects;

/// <summary>Several particle systems that play as one effect: all of those on this object and below it.</summary>
[CallbackOrder(-1)]
public sealed class ParticleGroup : Component
{
    /// <summary>
    /// Whether the group plays whenever its object is enabled. It starts late in that frame, after the caller has positioned it.
    /// </summary>
    public bool PlaysOnEnable;

    /// <summary>Seconds from enabling to playing.</summary>
    public float Delay;

    private float? _timeToPlay;
    private bool _isEmitting;

    public ParticleSystem[] Systems => field ??= [.. Object.AllInChildren<ParticleSystem>(includeInactive: true)];

    /// <summary>Starts or stops the group; writing the current value does nothing.</summary>
    public bool IsEmitting
    {
        get => _isEmitting;
        set
        {
            if (value && !_isEmitting)
                Play();
            else if (!value && _isEmitting)
                Stop();
        }
    }

    public void Play()
    {
        _isEmitting = true;
        foreach (var system in Systems)
            system.Play();
    }

    public void Stop()
    {
        (_isEmitting, _timeToPlay) = (false, null);
        foreach (var system in Systems)
            system.Stop();
    }

    public void SetColor(Color color)
    {
        foreach (var system in Systems)
            system.StartColor = color;
    }

    protected override void OnEnabled() => _timeToPlay = PlaysOnEnable ? Delay : null;

    protected override void OnDisabled() => _isEmitting = false;

    protected override void OnLateUpdate()
    {
        if ((_timeToPlay -= FrameTime.Delta) is not <= 0f)
            return;

        _timeToPlay = null;
        Play();
    }
}
