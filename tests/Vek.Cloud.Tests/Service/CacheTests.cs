/*
 * Tests the cache engine against a Redis server or the embedded one, with a second connection that
 * inspects the stored keys and plays the competing client. Open starts the engine and waits until
 * a transaction succeeds, so it comes before any call that needs the server. The engine answers
 * through callbacks, which Ask turns into a blocking call and Now into a check for an immediate
 * answer. Tests of the class share the servers and their keys, but each gets a new engine.
 */
using Microsoft.Extensions.Time.Testing;
using StackExchange.Redis;
using Vek.Cloud.Service.Cache;
using Vek.Core.Time;
using Vek.Testing;
using static Vek.Cloud.Tests.Waiting;

namespace Vek.Cloud.Tests.Service;

public sealed class CacheTests(BusServers servers) : IClassFixture<BusServers>, IDisposable
{
    private readonly CacheServerEngine _cache = new();

    public static TheoryData<string> Kinds { get; } = ["Redis", "embedded"];

    public void Dispose()
    {
        _cache.Dispose();
        // The clock is static, so a fake one would otherwise carry over to other tests.
        Clock.Reset();
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void Values_expire_after_their_time_to_live(string kind)
    {
        using var other = Open(kind);
        Clock.Replace(new FakeTimeProvider()); // a busy machine can exceed the calls' timeout
        // A ttl of 0 stores the value without expiry, as the null KeyTimeToLive below confirms;
        // other values are seconds.
        _cache.Set("stays", "a", ttl: 0);
        _cache.Set("goes", "b", ttl: 30);
        // Answers come in the order of the keys, with null for an absent one.
        Assert.Equal(["a", null, "b"], Ask<IReadOnlyList<string?>?>(callback => _cache.Get(["stays", "absent", "goes"], callback))!);
        Assert.Null(other.GetDatabase().KeyTimeToLive("stays"));
        Assert.InRange(other.GetDatabase().KeyTimeToLive("goes")!.Value.TotalSeconds, 20, 30);

        // Writing with 0 must also remove the expiry that the key had before.
        _cache.Set("goes", "c", ttl: 0);
        Assert.Equal("c", Ask<string?>(callback => _cache.Get("goes", callback)));
        Assert.Null(other.GetDatabase().KeyTimeToLive("goes"));
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void A_transaction_commits_only_if_the_value_is_unchanged(string kind)
    {
        using var other = Open(kind);
        Clock.Replace(new FakeTimeProvider()); // a busy machine can exceed the calls' timeout
        var database = other.GetDatabase();
        // The key starts absent, so the first creator has nothing to append to and returns "1".
        database.KeyDelete("score");
        Assert.True(Change(_ => true, value => value + "1"));
        // The checker sees "1" and refuses, so the creator's text is not stored.
        Assert.False(Change(value => value != "1", _ => "refused"));
        Assert.Equal("1", database.StringGet("score"));

        // Keys watched by an aborted transaction don't affect the next one.
        database.StringSet("score", "2");
        Assert.True(Ask<bool>(callback => _cache.Transaction("other", "a", ttl: 30, attempts: 1, callback)));

        // Another client wins the race once.
        var isFirst = true;
        Assert.True(Change(_ => true, value =>
        {
            // The first attempt reads "2", but this write of "5" voids its commit. The second
            // attempt reads "5" and commits "5+1".
            if (isFirst)
                database.StringSet("score", "5");

            isFirst = false;
            return value + "+1";
        }));
        Assert.Equal("5+1", database.StringGet("score"));

        // Another client wins the race every time, also against a deletion.
        var tries = 0;
        // Each call uses up its five attempts, since Meddle writes a new number before every
        // commit. Two calls make ten tries, and the last one leaves "10".
        Assert.False(Change(_ => true, value => Meddle(value + "+1")));
        Assert.False(Change(_ => true, _ => Meddle(null)));
        Assert.Equal((10, "10"), (tries, (string?)database.StringGet("score")));

        // A creator that returns null deletes the key, although the callback gets false.
        Assert.False(Change(_ => true, _ => null));
        Assert.False(database.KeyExists("score"));

        string? Meddle(string? result)
        {
            database.StringSet("score", ++tries);
            return result;
        }

        bool Change(CacheServerDelegate.ValueJsonCheck checker, CacheServerDelegate.ValueJsonCreate creator) =>
            Ask<bool>(callback => _cache.Transaction("score", ttl: 30, attempts: 5, checker, creator, callback));
    }

    [Fact]
    public void Calls_fail_fast_while_the_cache_is_down_and_work_after_it_returns()
    {
        // The engine is not started yet, so the call must be answered before it returns.
        Assert.Null(Now<string?>(callback => _cache.Get("a", callback)));
        using var other = Open("embedded");
        _cache.Set("a", "1", ttl: 0);
        Eventually(() => Ask<string?>(callback => _cache.Get("a", callback)) == "1");

        servers["embedded"].Stop();
        Eventually(() => !_cache.IsConnected);
        Assert.False(Now<bool>(callback => _cache.Transaction("a", "2", ttl: 0, attempts: 5, callback)));
        servers["embedded"].StartAgain();
        Eventually(() => _cache.IsConnected);
        Eventually(() => Ask<bool>(callback => _cache.Transaction("a", "2", ttl: 0, attempts: 5, callback)));
    }

    [Fact]
    public void A_call_stuck_in_the_cache_gets_one_callback()
    {
        using var other = Open("embedded");
        using var isOver = new ManualResetEventSlim();
        var answers = 0;
        // The check blocks the transaction until isOver is set, yet its callback must come before
        // that.
        _cache.Transaction(
            "a", ttl: 0, attempts: 1, _ => isOver.Wait(SlowMachine.Timeout), _ => "1", _ => Interlocked.Increment(ref answers));
        Assert.Null(Ask<string?>(callback => _cache.Get("a", callback)));
        Eventually(() => answers == 1);

        // Once released, the transaction still stores "1", but must not invoke its callback a
        // second time.
        isOver.Set();
        Eventually(() => Ask<string?>(callback => _cache.Get("a", callback)) == "1");
        Assert.Equal(1, answers);
    }

    [Fact]
    public void Expired_messages_free_space_in_the_data_server()
    {
        using var other = Open("embedded");
        var database = other.GetDatabase();
        // A first round keeps the initial growth of the log out of the comparison.
        Pass(1000);
        var end = EndOfLog();
        Pass(20_000);
        // The 20,000 texts of five bytes make 100,000 bytes by themselves, so the log would
        // outgrow this limit if popped messages kept their space.
        Assert.InRange(EndOfLog(), end, end + 100_000);

        void Pass(int messages)
        {
            for (var i = 0; i < messages; i++)
            {
                database.ListRightPush("letters", "hello", flags: CommandFlags.FireAndForget);
                database.ListLeftPop("letters", flags: CommandFlags.FireAndForget);
            }

            // The commands above return without waiting. The server handles the commands of a
            // connection in order, so the answer to the ping shows that they are done.
            database.Ping();
        }

        long EndOfLog() => other.GetServers()[0].Info("STORE").SelectMany(section => section)
            .Where(figure => figure.Key == "Log.TailAddress")
            .Select(figure => long.Parse(figure.Value))
            .Single();
    }

    private static T Ask<T>(Action<Action<T>> call)
    {
        using var isAnswered = new ManualResetEventSlim();
        T? answer = default;
        call(result =>
        {
            // The answer is stored before the event is set, so the waiting thread reads the
            // finished result.
            answer = result;
            isAnswered.Set();
        });
        Assert.True(isAnswered.Wait(SlowMachine.Timeout));
        return answer!;
    }

    /// <summary>Returns the result of a call whose callback must be invoked synchronously.</summary>
    private static T Now<T>(Action<Action<T>> call)
    {
        var answers = new List<T>();
        call(answers.Add);
        // Single throws unless exactly one callback came before the call returned.
        return answers.Single();
    }

    /// <summary>Starts the cache and returns a second, independent connection to its server.</summary>
    private ConnectionMultiplexer Open(string kind)
    {
        var place = servers[kind].Configure();
        var (host, port) = (place.Connection.Split(':')[0], int.Parse(place.Connection.Split(':')[1]));
        _cache.Start(new CacheServerConfig(host, port) { Password = place.Password });
        Eventually(() => _cache.IsConnected);

        // The first transaction loads and compiles so much that a busy machine can exceed the cache's timeout.
        Eventually(() => Ask<bool>(callback => _cache.Transaction("warm-up", "", ttl: 1, attempts: 1, callback)));
        // AllowAdmin is needed for the INFO command that EndOfLog sends.
        return ConnectionMultiplexer.Connect(new ConfigurationOptions
        {
            EndPoints = { place.Connection }, Password = place.Password, AllowAdmin = true,
            SyncTimeout = (int)SlowMachine.Timeout.TotalMilliseconds,
        });
    }
}
