using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>Counts a value up by a delta in a fixed time. A delta that is added meanwhile raises the goal and the speed.</summary>
public sealed class MissionFillAnimation : Component
{
    private Action<float>? _onUpdateFill;
    private float _start;
    private float _current;
    private float _targetDelta;

    /// <summary>The fill speed, in full bars per second.</summary>
    public float FillSpeed { get; init; } = 2f;

    public bool IsAnimationActive { get; private set; }

    public void Configurate(Action<float> onUpdateFill) => _onUpdateFill = onUpdateFill;

    public void AddDeltaCount(float delta) => _targetDelta += delta;

    public void StartAnimation(float curCount) => (_start, _current, IsAnimationActive) = (curCount, curCount, true);

    public void Clear() => (IsAnimationActive, _targetDelta) = (false, 0f);

    protected override void OnDisabled() => Clear();

    protected override void OnUpdate()
    {
        if (!IsAnimationActive)
            return;

        _current = Math.Min(_current + FrameTime.Delta * FillSpeed * _targetDelta, _start + _targetDelta);
        _onUpdateFill?.Invoke(_current);
        if (_current >= _start + _targetDelta)
            Clear();
    }
}
