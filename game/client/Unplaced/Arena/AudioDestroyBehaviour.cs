using Grimtread.Client.Battle.MapObjects.Destroyables;
using Vek.Core.Time;
using Vek.Engine.Objects;
using Vek.Engine.Physics;

namespace Grimtread.Client.Unplaced.Arena;

/// <summary>A prop that makes a sound when a vehicle or a pushed obstacle touches its trigger.</summary>
public sealed class AudioDestroyBehaviour : Component
{
    private const long RestoreMilliseconds = 1000;

    public DestroyableBehaviour.AudioType Audio;

    /// <summary>Whether the sound plays on every touch.</summary>
    public bool IsMultiple;

    /// <summary>Whether the sound plays again on a touch one second or more after the last.</summary>
    public bool IsRestore;

    private readonly Stopwatch _timer = Stopwatch.StartNew();
    private bool _isTriggered;

    protected override void OnTriggerEnter(Collider other)
    {
        if (IsRestore && _timer.ElapsedMilliseconds >= RestoreMilliseconds)
            _isTriggered = false;
        if ((_isTriggered && !IsMultiple) || !DestroyableBehaviour.IsMoving(other))
            return;

        _isTriggered = true;
        _timer.Restart();
        DestroyableBehaviour.PlaySound(Transform.Position, Audio);
    }
}
