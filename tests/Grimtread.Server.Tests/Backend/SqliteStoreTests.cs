using System.Data.Common;
using Dapper;
using Grimtread.Server.Backend.Database;

namespace Grimtread.Server.Tests.Backend;

public sealed class SqliteStoreTests : StoreTests
{
    private readonly Engine _engine;

    public SqliteStoreTests()
        : this(new Engine(Directory.CreateTempSubdirectory("grimtread-test-").FullName))
    {
    }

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
        _engine.Connection!.Execute("PRAGMA max_page_count = 1"); // the file may not grow

        var exception = Assert.Throws<DatabaseException>(() => Save(new string('x', 200_000), "a", 0, 2, "key"));
        Assert.Contains("disk is full", exception.Message);
        Assert.Equal("small", Store.FindProfile(User)!.Document);
        Assert.Single(Store.GetUnappliedResults(User, 10));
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

            public DbConnection Connect() => owner.Connection = inner.Connect();

            public void Dispose() => inner.Dispose();
        }
    }
}
