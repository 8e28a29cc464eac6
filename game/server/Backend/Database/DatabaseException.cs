namespace Grimtread.Server.Backend.Database;

/// <summary>A database operation has failed and was rolled back.</summary>
public sealed class DatabaseException(string message, Exception? innerException = null) : Exception(message, innerException);
