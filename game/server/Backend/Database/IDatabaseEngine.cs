using System.Data.Common;

namespace Grimtread.Server.Backend.Database;

/// <summary>The parts that differ between the supported databases: connecting, and locking out a second backend.</summary>
public interface IDatabaseEngine : IDisposable
{
    /// <summary>Names the database in messages, without any password.</summary>
    string Description { get; }

    /// <summary>Opens a connection with exclusive use of the database. Throws when another backend holds it.</summary>
    DbConnection Connect();
}
