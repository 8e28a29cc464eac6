/*
 * Runs the common store rules on PostgreSQL and adds tests in which the database server dies,
 * restarts or comes up late. The class fixture starts one server program for the class, and the
 * constructor asks it for a new database per test. Because the server is shared, a test that kills
 * it has to start it again before it ends.
 */
using Dapper;
using Grimtread.Server.Backend;
using Grimtread.Server.Backend.Database;
using Npgsql;
using Vek.Testing;

namespace Grimtread.Server.Tests.Backend;

public sealed class PostgresStoreTests(PostgresStoreTests.Server server)
    : StoreTests(server.CreateDatabase()), IClassFixture<PostgresStoreTests.Server>
{
    [Fact]
    public void An_unreachable_database_fails_the_save_and_is_used_again_when_it_is_back()
    {
        Save("first", "a", 0, 1);
        server.Program.Kill();
        // The second attempt shows that a lost connection leaves the store able to report the same
        // error again.
        for (var attempt = 0; attempt < 2; attempt++)
            Assert.Contains("SaveProfile failed", Assert.Throws<DatabaseException>(() => Save("second", "a", 0, 2)).Message);

        server.Program.Start();
        Assert.Equal("first", Store.FindProfile(User)!.Document);
        Assert.True(Save("second", "a", 0, 2));
    }

    [Fact]
    public void A_restart_of_the_database_between_two_saves_fails_neither()
    {
        Assert.True(Save("first", "a", 0, 1));
        // Killing the server ends its open connections, so the second save can succeed only over a
        // new one.
        server.Program.Kill();
        server.Program.Start();
        Assert.True(Save("second", "a", 0, 2));
    }

    [Fact]
    public async Task A_backend_that_starts_before_its_database_server_waits_for_it()
    {
        using var log = new LogCapture();
        server.Program.Kill();
        // Opening blocks until the server answers, so it runs on another thread while this one
        // waits for the log line that proves a failed attempt.
        var opening = Task.Run(() => Open("postgres"));
        Assert.True(SpinWait.SpinUntil(() => log.Lines.Any(line => line.EndsWith("trying again")), SlowMachine.Timeout));

        server.Program.Start();
        (await opening).Dispose();
        Assert.Contains("absent", Assert.Throws<DatabaseException>(() => Open("absent")).Message); // waiting would not help

        BackendStore Open(string database)
        {
            var settings = new BackendSettings { Postgres = server.ConnectionString(database) };
            return BackendHost.OpenStore(settings, homeFolder: "", CancellationToken.None);
        }
    }

    public sealed class Server : IDisposable
    {
        private int _databases;

        public ServerProgram Program { get; } = ServerProgram.Postgres();

        /// <summary>
        /// Creates the next database, test1, test2 and so on, over a connection to the existing one
        /// named postgres. The returned function can be called repeatedly and leads to the same
        /// database, which the reopening test relies on.
        /// </summary>
        public Func<IDatabaseEngine> CreateDatabase()
        {
            var name = "test" + ++_databases;
            using var admin = new NpgsqlConnection(ConnectionString("postgres"));
            admin.Execute("CREATE DATABASE " + name);
            return () => new PostgresEngine(ConnectionString(name));
        }

        public void Dispose() => Program.Dispose();

        /// <summary>
        /// Without pooling, disposing a connection really closes it, and the server then releases
        /// the locks it held.
        /// </summary>
        public string ConnectionString(string database) =>
            $"Host=127.0.0.1;Port={Program.Port};Username=test;Database={database};Pooling=false";
    }
}
