using Newtonsoft.Json;
using Vek.Core.Json;
using Vek.Core.Time;
using Vek.Simulation.Obstacles;

namespace Vek.Simulation.Records;

/// <summary>Keeps a whole battle in memory and writes it into the folder "logs" when its world stops.</summary>
public sealed class GameWorldRecorder
{
    private const string Folder = "logs";

    private readonly Stopwatch _timer = Stopwatch.StartNew();
    private readonly List<BattleRecord.Frame> _frames = [];
    private readonly List<ObstacleConfig> _obstacles = [];

    /// <summary>A frame for this moment; it counts once it is saved.</summary>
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
