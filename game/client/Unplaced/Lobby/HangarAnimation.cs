using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>Alternates a hangar decoration between resting and shaking, through its animator's flag "Shake".</summary>
public sealed class HangarAnimation : Component
{
    private float _hitTimer;
    private bool _isHitActiveState;

    public required Animator Animator { get; init; }

    /// <summary>The shortest pause between two shakes, in seconds.</summary>
    public float HitPeriod { get; init; } = 6f;

    /// <summary>The maximum random addition to a pause, in seconds.</summary>
    public float HitPeriodDeviation { get; init; } = 4f;

    public float HitDuration { get; init; } = 0.6f;

    protected override void OnStarted() => _hitTimer = NextRest();

    protected override void OnUpdate()
    {
        _hitTimer -= FrameTime.Delta;
        if (_hitTimer >= 0f)
            return;

        _isHitActiveState = !_isHitActiveState;
        _hitTimer = _isHitActiveState ? HitDuration : NextRest();
        Animator.SetBool("Shake", _isHitActiveState);
    }

    private float NextRest() => HitPeriod + Random.Instance.Range(0f, HitPeriodDeviation);
}
