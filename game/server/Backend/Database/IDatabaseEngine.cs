using System.Data.Common;

namespace Grimtread.Server.Backend.Database;

/// <summary>What differs between the supported databases: how to connect, and how to keep a second backend out.</summary>
public interface IDatabaseEngine : IDisposable
{
    /// <summary>Names the database in messages, without any password.</summary>
    string Description { get; }

    /// <summary>Opens a connection that has the database to itself. Throws when another backend holds it.</summary>
    DbConnection Connect();
}
