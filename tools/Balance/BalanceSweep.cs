using Grimtread.Model;
using Grimtread.Model.Play;
using Grimtread.Tools.Files;
using Vek.Core.Logging;
using Vek.Engine.Storage;

namespace Grimtread.Tools.Balance;

/// <summary>Plays bot battles with random line-ups through the map rotation, and prints how each vehicle fared in each mode.</summary>
public static class BalanceSweep
{
    private const int BotCount = 10;

    /// <param name="firstSeed">Each battle has the next seed, which also chooses its mode and map.</param>
    public static void Run(int battles, int firstSeed)
    {
        Log.Settings.IsInfoEnabled = false;
        ContentTree.LoadConfigs();
        var play = PlayConfigStorage.PlayConfig;
        var rotation = play.AvailableRotations.FindAll(entry => entry.Mode != GameMode.BattleIO);
        rotation.ForEach(entry => SceneFiles.Check(entry.Map)); // a battle would only log a fault, and never end
        var (vehicles, sectors) = (new VehicleTable(), new SectorTable());
        var home = Directory.CreateTempSubdirectory("grimtread-balance-");
        UserFolder.Root = home.FullName;
        try
        {
            for (var seed = firstSeed; seed < firstSeed + battles; seed++)
            {
                var entry = rotation[seed % rotation.Count];
                var lineUp = play.AvailableVehicles.ToArray();
                new System.Random(seed).Shuffle(lineUp);
                var result = new BotBattle(entry.Mode, entry.Map, lineUp[..BotCount], seed).Play(sectors.Sample);
                vehicles.Add(result);
                sectors.Add(result);
                Console.Error.WriteLine(
                    $"{seed}: {entry.Mode} on {entry.Map}, {result.BattleDuration / 1000} s, won by team {result.VictoryTeamIndex}");
            }
        }
        finally
        {
            home.Delete(recursive: true);
        }

        vehicles.Print(Console.Out);
        sectors.Print(Console.Out);
    }
}
