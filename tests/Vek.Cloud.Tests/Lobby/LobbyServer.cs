using Vek.Cloud.Lobby;
using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Cloud.Server.Network;
using Vek.Network.GameServer;
using Vek.Testing;

namespace Vek.Cloud.Tests.Lobby;

/// <summary>A lobby on loopback that has no master server.</summary>
internal sealed class LobbyServer : IDisposable
{
    private readonly int _port = FreePort.Udp();
    private readonly Instance _server;

    public LobbyServer(IContextInitializer? game = null)
    {
        ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(AuthRequest).Assembly);
        ServerConfig.LocalMode.DisableLobbyReport = true;
        ServerConfig.LocalMode.DisableBattleReport = true;
        _server = new Instance(new NetworkEngine.Config(_port, 0, 100, 0, 1), new Initializer(game, "test", 1));
    }

    public ContextStorage Storage => _server.ContextStorage;

    public NexusContext Nexus => Storage.GetContextList<NexusContext>()[0];

    public ScriptedClient LogIn(string name, int userId)
    {
        var client = ScriptedClient.Enter(_port);
        client.Ask<AuthResponse>(Login(name, userId));
        client.WaitFor<AuthEvent>();
        return client;
    }

    public static AuthRequest Login(string name, int userId)
    {
        var login = new AuthRequest { TemporaryIdentifier = 1 };
        login.UserName.Value = name;
        login.UserId.Value = userId;
        login.SessionId.Value = 1;
        return login;
    }

    public void Dispose()
    {
        _server.Stop();
        ServerConfig.Reset();
    }
}
