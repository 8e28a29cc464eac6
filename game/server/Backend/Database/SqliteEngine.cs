using System.Data.Common;
using System.Security.Cryptography;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Grimtread.Server.Backend.Database;

/// <summary>An SQLite file in WAL mode, where every commit is flushed to the disk.</summary>
public sealed class SqliteEngine(string path) : IDatabaseEngine
{
    private const int MinFreeSpace = 1 << 20;

    private FileStream? _lockFile;

    public string Description => path;

    public DbConnection Connect()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        if (_lockFile == null)
        {
            _lockFile = TakeLock();
            RequireFreeSpace(_lockFile);
        }

        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        try
        {
            connection.Open();
            connection.Execute("PRAGMA journal_mode = WAL; PRAGMA synchronous = FULL;");
            return connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    public void Dispose() => _lockFile?.Dispose();

    /// <summary>
    /// Locks a file beside the database, which stays open to tools. The system releases the lock however the process ends.
    /// </summary>
    private FileStream TakeLock()
    {
        try
        {
            return new FileStream(path + ".lock", FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException exception) when (File.Exists(path + ".lock"))
        {
            throw new DatabaseException($"Another backend is using the database {Description}.", exception);
        }
    }

    /// <summary>On a full disk, SQLite reports an I/O error, or opens the database and then fails every save.</summary>
    private void RequireFreeSpace(FileStream file)
    {
        try
        {
            file.Write(RandomNumberGenerator.GetBytes(MinFreeSpace)); // some file systems compress zeros
        }
        catch (IOException exception)
        {
            throw new DatabaseException($"The disk is full: free some space for the folder {Path.GetDirectoryName(path)}.", exception);
        }
        finally
        {
            file.SetLength(0);
        }
    }
}
