namespace Vek.Cloud.Client;

/// <summary>Why the client could not reach a server, as far as the player needs to know.</summary>
public enum ConnectionErrorType
{
    NoInternet = 0,
    MasterFailed = 1,
    MasterNoServers = 2,
    ConnectionFailed = 3,
}
