using Vek.Cloud.Messages;
using Vek.Cloud.Server;
using Vek.Core.Logging;
using Vek.Network;
using Vek.Network.Dispatch;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Vek.Cloud.Players;

/// <summary>Marks a method <c>(IClientPeer peer)</c> that runs when a player has authenticated in the context.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AuthHandlerAttribute : Attribute;

/// <summary>
/// Marks a method <c>(IClientPeer peer)</c> that runs when a player is renamed. Raised by the component that renames players.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class NameChangedHandlerAttribute : Attribute;

/// <summary>
/// Creates the <see cref="Actor"/> of a peer. It trusts the identity that the client claims; the game's login and the battle passport
/// verify it.
/// </summary>
public sealed class AuthComponent : IContextComponent
{
    private BaseContext? _context;

    private event Action<IClientPeer>? _onAuthCompleted;

    public void Init(BaseContext context) => _context = context;

    public IReadOnlyCollection<CustomHandlerDispatcher.HandlerInfo> GetHandlers() =>
        [CustomHandlerDispatcher.HandlerInfo.Create<AuthHandlerAttribute, Action<IClientPeer>>(handler => _onAuthCompleted += handler)];

    /// <summary>Handles authentication. A peer that already has an actor keeps it, so a connection can't change its identity.</summary>
    [RequestHandler(RequestCode.Auth)]
    public INetworkResponse? AuthRequestHandler(INetworkRequest request, IClientPeer peer)
    {
        Log.Info("Authorization request received from peerId = " + peer.PeerId);
        if (peer.GetActor() is { } known)
        {
            SendAuthResultEvent(peer, known);
            return NetworkOperationFactory.CreateResponse(request);
        }

        var login = (AuthRequest)request;
        var actor = new Actor(login.UserId.Value, login.UserName.Value, login.SessionId.Value) { Peer = peer };
        peer.SetActor(actor);
        Log.Info($"auth :: completed for peer id = {peer.PeerId} name = {LogText.Escape(actor.UserName)} user id = {actor.UserId}, "
            + $"player id = {actor.PlayerId}");
        if (_context is INexusContext)
            Welcome(peer, actor);
        else if (!TryMoveToNexus(peer, actor))
            return Refuse(request, peer, actor);

        _onAuthCompleted?.Invoke(peer);
        return NetworkOperationFactory.CreateResponse(request);
    }

    public static void SendAuthResultEvent(IClientPeer peer, Actor? actor)
    {
        if (actor == null)
            return;

        Log.Info("auth :: send auth event for player id = " + actor.PlayerId);
        var result = NetworkPool.GetOperation<AuthEvent>();
        result.PlayerId.Value = actor.PlayerId;
        peer.Send(result);
    }

    private static void Welcome(IClientPeer peer, Actor actor)
    {
        peer.SetReady(); // an [AuthHandler] can set a new deadline
        SendAuthResultEvent(peer, actor);
    }

    // Discards the actor, so that the client can retry.
    private static INetworkResponse? Refuse(INetworkRequest request, IClientPeer peer, Actor actor)
    {
        peer.PeerData = null;
        actor.Dispose();
        var response = NetworkOperationFactory.CreateResponse(request);
        if (response != null)
            response.ErrorCode = Network.GameServer.ErrorCode.ServerError;

        return response;
    }

    private bool TryMoveToNexus(IClientPeer peer, Actor actor)
    {
        var nexus = _context!.ContextStorage?.GetAnyContext<INexusContext>();
        return nexus != null && nexus.Join(peer, OnArrived, null);

        void OnArrived()
        {
            Welcome(peer, actor);
            nexus.GetComponent<AuthComponent>()?._onAuthCompleted?.Invoke(peer);
        }
    }
}
