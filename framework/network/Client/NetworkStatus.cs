namespace Vek.Network.Client;

public enum NetworkStatus
{
    Connected = 0,
    Disconnected = 1,
}
