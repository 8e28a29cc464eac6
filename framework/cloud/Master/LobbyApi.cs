using Vek.Cloud.Server;
using Vek.Core.Registry;

namespace Vek.Cloud.Master;

/// <summary>Master server API for reporting a lobby server's status.</summary>
public sealed class LobbyApi
{
    private readonly RegistrationWatch _registration = new();

    static LobbyApi() => ProcessState.OnReset(static () => (ServerId, ServerHost) = (0, string.Empty));

    /// <summary>Raised on the web response's thread when the master server assigns a new ID.</summary>
    public event Action? OnServerAuthorized;

    /// <summary>
    /// The ID assigned by the master server, or 0 before its first response. A lobby without a master server sets a negative ID, which is
    /// never overwritten.
    /// </summary>
    public static int ServerId { get; set; }

    public static string ServerHost { get; private set; } = string.Empty;

    public void SendServerInfo(ServerReport report)
    {
        var url = ServerConfig.MasterServer.Gate.LobbyServerSet;
        ServerConfig.MasterServer.Identity.CreateRequest<ServerRegistration>(url, report).Load(response =>
        {
            _registration.OnResponse(url, response.Result);
            if (!response.Result || ServerId < 0 || ServerId == response.Data!.ServerId)
                return;

            ServerId = response.Data.ServerId;
            ServerHost = response.Data.Host;
            OnServerAuthorized?.Invoke();
        });
    }
}
