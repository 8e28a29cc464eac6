using Vek.Cloud.Server;
using Vek.Network.Web;

namespace Vek.Cloud.Master;

/// <summary>A lobby server's reports to the master server.</summary>
public sealed class LobbyApi
{
    /// <summary>On the thread of the answer.</summary>
    public event Action? OnServerAuthorized;

    /// <summary>0 until the master server has answered. A lobby that does without one sets a negative id, which then stays.</summary>
    public static int ServerId { get; set; }

    public static string ServerHost { get; private set; } = string.Empty;

    public void SendServerInfo(ServerReport report) =>
        new WebRequest<ServerRegistration>(ServerConfig.MasterServer.Gate.LobbyServerSet, report, silence: true).Load(response =>
        {
            if (!response.Result || ServerId < 0 || ServerId == response.Data!.ServerId)
                return;

            ServerId = response.Data.ServerId;
            ServerHost = response.Data.Host;
            OnServerAuthorized?.Invoke();
        });
}
