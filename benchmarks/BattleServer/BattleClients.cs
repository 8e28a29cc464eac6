using System.Diagnostics;
using Grimtread.Model.Messages;
using Vek.Cloud.Messages;
using Vek.Cloud.Rooms;
using Vek.Network.GameServer;
using Vek.Simulation.Messages;

namespace Grimtread.Bench.BattleServer;

/// <summary>
/// The clients' process. It reads a line of passports, plays those battles at 60 frames a second, and answers every further line with
/// the bytes received so far.
/// </summary>
internal static class BattleClients
{
    private const int Threads = 3;

    public static void Run(int port)
    {
        Model.Messages.ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
        NetworkOperationFactory.Init(typeof(GameInfoEvent).Assembly);
        NetworkOperationFactory.Init(typeof(BattleStartEvent).Assembly);

        BattleClient[] clients =
        [
            .. from passport in Console.ReadLine()!.Split(' ')
               from userId in Enumerable.Range(1, BenchBattles.PlayersPerBattle)
               select new BattleClient(port, userId, RoomPassport.Deserialize(passport)!),
        ];
        foreach (var share in clients.Chunk(clients.Length / Threads))
            new Thread(() => Play(share)) { IsBackground = true }.Start();

        while (Console.ReadLine() != null)
            Console.WriteLine(clients.Sum(client => client.ReceivedBytes));
    }

    private static void Play(BattleClient[] clients)
    {
        var clock = Stopwatch.StartNew();
        while (true)
        {
            foreach (var client in clients)
                client.Update(clock.Elapsed.TotalSeconds);

            Thread.Sleep(1);
        }
    }
}
