using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Time;
using Vek.Simulation.Obstacles;

namespace Vek.Simulation.Records;

/// <summary>Records a battle in memory and writes it to the "logs" folder when its world stops.</summary>
public sealed class GameWorldRecorder
{
    private const string Folder = "logs";

    private readonly Stopwatch _timer = Stopwatch.StartNew();
    private readonly List<BattleRecord.Frame> _frames = [];
    private readonly List<ObstacleConfig> _obstacles = [];

    /// <summary>Creates a frame for the current time. Pass it to <see cref="SaveFrame"/> to add it to the recording.</summary>
    public BattleRecord.Frame CreateFrame() => new() { Index = _frames.Count, Timestamp = _timer.ElapsedMilliseconds };

    public void SaveFrame(BattleRecord.Frame frame) => _frames.Add(frame);

    public void SaveObstacles(IEnumerable<ObstacleConfig> obstacles) => _obstacles.AddRange(obstacles);

    public void Stop()
    {
        Directory.CreateDirectory(Folder);
        using var file = File.AppendText(Path.Combine(Folder, $"battle_record_{TimeInfo.GlobalTimestamp}.json"));
        var record = new BattleRecord { Obstacles = _obstacles, Frames = _frames };
        JsonSerializer.Create(JsonConverters.Settings).Serialize(file, record);
        file.WriteLine();
    }
}
