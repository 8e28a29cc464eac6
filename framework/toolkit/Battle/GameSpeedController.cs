using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Toolkit.Scenes;

namespace Vek.Toolkit.Battle;

/// <summary>How slow the game may become on a slow machine.</summary>
/// <param name="ChangeSpeed">The part of the way to its new speed that the game covers in a second.</param>
/// <param name="DeltaFps">Smaller changes of the frame rate change nothing.</param>
public sealed record GameSpeedSettings(IReadOnlyList<GameSpeedMargin> Margins, float ChangeSpeed, float DeltaFps);

/// <summary>The speeds between two frame rates. The upper one belongs to the margin.</summary>
public readonly record struct GameSpeedMargin(float MinFps, float MaxFps, float MinFpsSpeed, float MaxFpsSpeed);

/// <summary>Slows what this client moves by itself where the frames are too rare to steer by.</summary>
public sealed class GameSpeedController : SceneSingleton<GameSpeedController>
{
    private const float SmoothFps = 0.1f;
    private const float SmoothCoef = 0.9f;
    private const float SmallestChange = 0.01f;

    private float _deltaTime;
    private float _deltaFps = 1;
    private float _previousFps = 30;
    private float _currentFps = 30;
    private float _gameSpeed = 1;
    private float _targetGameSpeed = 1;
    private float _gameSpeedChangeSpeed = 1;

    /// <summary>The game's; without margins the speed stays 1.</summary>
    public static GameSpeedSettings Settings { get; set; } = new([], 1, 1);

    /// <summary>Comes into being when it is first asked for, and stays when the scene changes.</summary>
    public static new GameSpeedController Instance =>
        SceneSingleton<GameSpeedController>.Instance ?? new SceneObject("game speed").Add<GameSpeedController>();

    /// <summary>1 is the full speed.</summary>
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

    /// <summary>Smoothed.</summary>
    public float CurrentFPS => _currentFps;

    protected override void OnCreated() => PersistentObjectsManager.AddSingle(Object);

    protected override void OnUpdate()
    {
        _deltaTime += (FrameTime.Delta - _deltaTime) * SmoothFps;
        _currentFps = 1 / _deltaTime;
        if (MathF.Abs(_targetGameSpeed - _gameSpeed) > SmallestChange)
            _gameSpeed = MathOperations.Lerp(_gameSpeed, _targetGameSpeed, FrameTime.Delta * _gameSpeedChangeSpeed);
    }

    private void Recalculate()
    {
        foreach (var margin in Settings.Margins)
        {
            if (_currentFps <= margin.MinFps || _currentFps > margin.MaxFps)
                continue;

            var place = (_currentFps - margin.MinFps) / (margin.MaxFps - margin.MinFps);
            _targetGameSpeed = MathOperations.Lerp(margin.MinFpsSpeed, margin.MaxFpsSpeed, place) * SmoothCoef;
        }

        _deltaFps = Settings.DeltaFps;
        _previousFps = _currentFps;
        _gameSpeedChangeSpeed = Settings.ChangeSpeed;
    }
}
