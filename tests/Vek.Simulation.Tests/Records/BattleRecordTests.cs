using Newtonsoft.Json.Linq;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Obstacles;
using Vek.Simulation.Records;
using Vek.Simulation.Tests.World;
using Vek.Testing;

namespace Vek.Simulation.Tests.Records;

public sealed class BattleRecordTests : IDisposable
{
    private readonly string _oldFolder = Environment.CurrentDirectory;
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("battle-record");
    private readonly Battlefield _battle = new();

    public BattleRecordTests() => Environment.CurrentDirectory = _folder.FullName;

    public void Dispose()
    {
        Environment.CurrentDirectory = _oldFolder;
        _folder.Delete(recursive: true);
        _battle.Dispose();
    }

    [Fact]
    public void A_recorded_battle_is_written_down_tick_by_tick()
    {
        var recorder = new GameWorldRecorder();
        _battle.World.Recorder = recorder;
        recorder.SaveObstacles(
            [new ObstacleConfig { ObstacleId = 3, ShapeType = ShapeType.Circle, CenterPosition = Vector2.Right, IgnoreShooting = true }]);
        _battle.Tick();
        _battle.AddVehicle(new Vector2(1.5f, -2), ownerId: 7);
        _battle.Tick();

        _battle.World.Stop();

        var text = File.ReadAllText(Path.Combine("logs", $"battle_record_{TimeInfo.GlobalTimestamp}.json"));
        const string Obstacle =
            """{"id":3,"type":2,"radius":1.0,"center":{"x":1.0,"y":0.0},"size":{"x":1.0,"y":1.0},"up":{"x":0.0,"y":1.0},"shooting":true}""";
        const string EmptyFrame = """{"index":0,"timestamp":33,"characters":[],"ammo":[]}""";
        Assert.StartsWith("{\"obstacles\":[" + Obstacle + "],\"frames\":[" + EmptyFrame + ",{\"index\":1,", text);
        var vehicle = JObject.Parse(text)["frames"]![1]!["characters"]![0]!;
        Assert.Equal((7, 1.5f, 100), ((int)vehicle["OwnerId"]!, (float)vehicle["Position"]!["x"]!, (int)vehicle["Health"]!));
        Assert.EndsWith("]}\n", text);
    }

    [Fact]
    public void A_record_that_cannot_be_written_does_not_keep_the_battle_from_ending()
    {
        using var log = new LogCapture();
        var isStopped = false;
        _battle.World.OnStop += () => isStopped = true;
        _battle.World.Recorder = new GameWorldRecorder();
        File.WriteAllText("logs", "a file where the folder should be");

        _battle.World.Stop();

        Assert.True(isStopped);
        Assert.Contains(log.Errors, line => line.EndsWith("gameworld :: cannot write the battle record"));
    }
}
