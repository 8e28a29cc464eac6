/*
 * Spreads the clients over four threads and takes them through login, warm-up, measurement and a
 * short rest before printing the figures. The started and ended lines go to standard output so
 * that the process reading it can time the same interval. The threads run until _isOver is set,
 * and results are collected only after they have been joined.
 */
using System.Diagnostics;
using System.Globalization;

namespace Grimtread.Bench.ServerLoad;

/// <summary>Runs load-test clients that send ten requests a second and poll every 33 ms, like the game client.</summary>
internal sealed class LoadClients(int port, int count)
{
    public const string Started = "started";
    public const string Ended = "ended";

    private const int Threads = 4;
    private static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(3);
    private static readonly TimeSpan Measured = TimeSpan.FromSeconds(20);
    /// <summary>
    /// Gives requests sent just before the end time to be answered; what is still open afterwards
    /// counts as unanswered.
    /// </summary>
    private static readonly TimeSpan Rest = TimeSpan.FromSeconds(1);

    private readonly LoadClient[] _clients = [.. Enumerable.Range(0, count).Select(i => new LoadClient(port, i))];
    private volatile bool _isOver;

    public void Run()
    {
        var threads = Enumerable.Range(0, Threads).Select(i => new Thread(() => Live(i))).ToArray();
        Array.ForEach(threads, thread => thread.Start());
        // Waits for every login without a time limit, so the warm-up starts under full load.
        while (!_clients.All(client => client.IsLoggedIn))
            Thread.Sleep(50);

        Thread.Sleep(WarmUp);
        Console.WriteLine(Started);
        Array.ForEach(_clients, client => client.IsMeasured = true);
        Thread.Sleep(Measured);
        Console.WriteLine(Ended);
        Array.ForEach(_clients, client => client.IsMeasured = false);
        Thread.Sleep(Rest);
        _isOver = true;
        Array.ForEach(threads, thread => thread.Join());

        var times = _clients.SelectMany(client => client.Times).Order().ToArray();
        // Counts answered requests only, since an entry in Times is made when the response
        // arrives.
        Print("requests", times.Length / Measured.TotalSeconds, "a second");
        Print("unanswered", _clients.Sum(client => client.Unanswered), "requests");
        Print("median response time", times[times.Length / 2].TotalMilliseconds, "ms");
        Print("99th percentile", times[times.Length * 99 / 100].TotalMilliseconds, "ms");
    }

    private static void Print(string name, double number, string unit) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} = {number:0.#} {unit}"));

    private void Live(int thread)
    {
        while (!_isOver)
        {
            var now = Stopwatch.GetTimestamp();
            // Thread 1 updates clients 1, 5, 9 and so on, so each client is updated by a single
            // thread and needs no lock.
            for (var i = thread; i < _clients.Length; i += Threads)
                _clients[i].Update(now);

            Thread.Sleep(1);
        }
    }
}
