namespace Vek.Network.GameServer;

/// <summary>Error codes of rejected requests.</summary>
public static class ErrorCode
{
    public const byte NoError = 0;
    public const byte UnknownError = 1;
    public const byte NoHandlerForOperationCode = 2;
    public const byte MissingParam = 3;
    public const byte InvalidParam = 4;
    public const byte DatabaseError = 5;
    public const byte ServerError = 6;

    /// <summary>The highest code reserved for the framework.</summary>
    public const byte MaxReservedCode = 16;
}
