using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Toolkit.Scenes;

namespace Vek.Toolkit.Battle;

/// <summary>Settings for scaling the game's speed by the frame rate.</summary>
/// <param name="ChangeSpeed">The fraction of the gap to the target speed that is closed per second.</param>
/// <param name="DeltaFps">The smallest frame rate change that updates the target speed.</param>
public sealed record GameSpeedSettings(IReadOnlyList<GameSpeedMargin> Margins, float ChangeSpeed, float DeltaFps);

/// <summary>Maps a frame rate range, from MinFps (exclusive) to MaxFps (inclusive), to a game speed range.</summary>
public readonly record struct GameSpeedMargin(float MinFps, float MaxFps, float MinFpsSpeed, float MaxFpsSpeed);

/// <summary>Scales client-driven movement by a factor that the settings assign to the current frame rate.</summary>
public sealed class GameSpeedController : SceneSingleton<GameSpeedController>
{
    private const float SmoothFps = 0.1f;
    private const float SmoothCoef = 0.9f;
    private const float MinChange = 0.01f;

    private float _deltaTime;
    private float _deltaFps = 1;
    private float _previousFps = 30;
    private float _currentFps = 30;
    private float _gameSpeed = 1;
    private float _targetGameSpeed = 1;
    private float _gameSpeedChangeSpeed = 1;

    /// <summary>The game's speed settings. Without margins, the speed stays at 1.</summary>
    public static GameSpeedSettings Settings { get; set; } = new([], 1, 1);

    /// <summary>The singleton, created on first use and kept across scene changes.</summary>
    public static new GameSpeedController Instance =>
        SceneSingleton<GameSpeedController>.Instance ?? new SceneObject("game speed").Add<GameSpeedController>();

    /// <summary>The speed multiplier, where 1 is normal speed.</summary>
    public float GameSpeed
    {
        get
        {
            if (MathF.Abs(_currentFps - _previousFps) > _deltaFps)
                Recalculate();

            return _gameSpeed;
        }
    }

    /// <inheritdoc cref="GameSpeed"/>
    public float SpeedCoef => GameSpeed;

    /// <summary>The smoothed frame rate.</summary>
    public float CurrentFPS => _currentFps;

    protected override void OnCreated() => PersistentObjectsManager.AddSingle(Object);

    protected override void OnUpdate()
    {
        _deltaTime += (FrameTime.Delta - _deltaTime) * SmoothFps;
        _currentFps = 1 / _deltaTime;
        if (MathF.Abs(_targetGameSpeed - _gameSpeed) > MinChange)
            _gameSpeed = MathOperations.Lerp(_gameSpeed, _targetGameSpeed, FrameTime.Delta * _gameSpeedChangeSpeed);
    }

    private void Recalculate()
    {
        foreach (var margin in Settings.Margins)
        {
            if (_currentFps <= margin.MinFps || _currentFps > margin.MaxFps)
                continue;

            var t = (_currentFps - margin.MinFps) / (margin.MaxFps - margin.MinFps);
            _targetGameSpeed = MathOperations.Lerp(margin.MinFpsSpeed, margin.MaxFpsSpeed, t) * SmoothCoef;
        }

        _deltaFps = Settings.DeltaFps;
        _previousFps = _currentFps;
        _gameSpeedChangeSpeed = Settings.ChangeSpeed;
    }
}
