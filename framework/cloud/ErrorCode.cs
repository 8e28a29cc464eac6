namespace Vek.Cloud;

/// <summary>Why a room or group operation failed. Serialized as one byte.</summary>
public enum ErrorCode : byte
{
    None = 0,
    Undefined = 1,
    Timeout = 2,
    NoConnection = 3,
    ConnetionLost = 4,
    NotMaster = 5,
    RoomIsFull = 6,
    RoomIsClosed = 7,
    NoSuitableServer = 8,
    InvalidPassport = 9,
    InternalError = 10,
    NotFound = 11,
}
