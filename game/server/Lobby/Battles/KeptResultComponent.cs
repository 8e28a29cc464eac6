using Grimtread.Model.Battle;
using Grimtread.Model.Messages;
using Grimtread.Server.Battle.Offline;
using Grimtread.Server.Players;
using Grimtread.Server.Storage;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Time;
using Vek.Network.GameServer;
using Vek.Network.Server;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>
/// Stores and applies the results of solo battles that a client has kept because no battle server had confirmed them. The passport's token
/// proves that the player was given the battle, and the backend keeps one result for each passport.
/// </summary>
public sealed class KeptResultComponent : IContextComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    [RequestHandler(LobbyRequestCode.SaveKeptResult, IsRateLimited = true)]
    public INetworkResponse? OnSaveKeptResultRequest(INetworkRequest request, IClientPeer peer)
    {
        var save = (SaveKeptResultRequest)request;
        var (token, result) = (save.RoomPassportToken.Value, save.BattleResult.Value);
        var held = new HeldResponse<SaveKeptResultResponse>(request, peer) { Response = { IsSuccessful = { Value = false } } };
        var configurations = _context.GetComponent<IBattleConfigurationStorageComponent>()!;
        _context.GetComponent<IPassportStorageComponent>()!.LoadPassport(token, passport =>
        {
            if (passport is { IsOfflineMode: true })
                configurations.Load(token, battle => Save(peer, passport, battle, result, held));
            else
                held.Release();
        });
        return null;
    }

    private void Save(
        IClientPeer peer,
        RoomPassport passport,
        BattleConfiguration? battle,
        BattleResult result,
        HeldResponse<SaveKeptResultResponse> held)
    {
        if (!peer.IsIn(_context) || peer.GetProfile() is not { UserId: var userId })
            return;

        // A battle that was given out while the server's clock was ahead may be of any age.
        var created = passport.CreationTimestamp;
        var age = TimeInfo.IsFromFuture(created) ? long.MaxValue : TimeInfo.GlobalTimestamp - created;
        if (battle == null || !SoloResult.TryAccept(result, userId, passport, battle, age))
        {
            held.Release();
            return;
        }

        _context.GetComponent<IBattleResultStorageComponent>()!.SaveResult(result, userId, isStored =>
        {
            if (isStored && peer.IsIn(_context))
                _context.GetComponent<BattleResultProcessingComponent>()!.ApplyNewResults(peer);
            held.Response.IsSuccessful.Value = isStored;
            held.Release();
        });
    }
}
