/*
 * Runs the common store rules on a SQLite file and adds the failures a file can have: a full disk
 * and missing write permission. An engine wrapper remembers the connection that the store opened,
 * so that a test can change its limits from outside. Each test has its own folder, deleted after
 * the store is closed.
 */
using System.Data.Common;
using Dapper;
using Grimtread.Server.Backend.Database;
using Microsoft.Data.Sqlite;

namespace Grimtread.Server.Tests.Backend;

public sealed class SqliteStoreTests : StoreTests
{
    private readonly Engine _engine;

    public SqliteStoreTests()
        : this(new Engine(Directory.CreateTempSubdirectory("grimtread-test-").FullName))
    {
    }

    /// <summary>
    /// The base constructor already calls engine.Create, before this field is set. Passing the
    /// engine through a second constructor gives the base class and the field the same object.
    /// </summary>
    private SqliteStoreTests(Engine engine)
        : base(engine.Create) => _engine = engine;

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(_engine.Folder, recursive: true);
    }

    [Fact]
    public void A_full_disk_fails_the_save_and_keeps_the_profile_and_its_results()
    {
        Save("small", "a", 0, 1);
        Store.AddResult(User, "key", "result");
        // SQLite applies this limit per connection, so it must be set on the store's own. A limit
        // below the present size becomes the present size, and the 200,000 characters then find no
        // room.
        _engine.Connection!.Execute("PRAGMA max_page_count = 1"); // the file may not grow

        var exception = Assert.Throws<DatabaseException>(() => Save(new string('x', 200_000), "a", 0, 2, "key"));
        Assert.Contains("disk is full", exception.Message);
        // The failed save also named the result "key". Both the old document and the waiting
        // result must survive, or the player would lose the reward.
        Assert.Equal("small", Store.FindProfile(User)!.Document);
        Assert.Single(Store.GetUnappliedResults(User, 10));
    }

    [Fact]
    public void A_read_only_database_is_refused_at_the_start()
    {
        // The base constructor has already created the file, so the failure comes from writing and
        // not from a missing database.
        var exception = Assert.Throws<DatabaseException>(() => new BackendStore(new ReadOnlyEngine(_engine.Folder)));
        Assert.Contains("readonly database", exception.Message);
    }

    /// <summary>Opens the database as SQLite opens a file that the user may only read.</summary>
    private sealed class ReadOnlyEngine(string folder) : IDatabaseEngine
    {
        public string Description => folder;

        public DbConnection Connect()
        {
            var connection = new SqliteConnection($"Data Source={Path.Combine(folder, "backend.db")};Mode=ReadOnly;Pooling=false");
            connection.Open();
            return connection;
        }

        public void Dispose()
        {
        }
    }

    /// <summary>Creates database engines for one file, and exposes the latest connection.</summary>
    private sealed class Engine(string folder)
    {
        public string Folder => folder;

        public DbConnection? Connection { get; private set; }

        public IDatabaseEngine Create() => new Observed(this, new SqliteEngine(Path.Combine(folder, "backend.db")));

        private sealed class Observed(Engine owner, SqliteEngine inner) : IDatabaseEngine
        {
            public string Description => inner.Description;

            /// <summary>
            /// The assignment both records the connection for the tests and returns it to the
            /// store.
            /// </summary>
            public DbConnection Connect() => owner.Connection = inner.Connect();

            public void Dispose() => inner.Dispose();
        }
    }
}
