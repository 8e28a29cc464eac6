using Grimtread.Model.Messages;
using Vek.Cloud.Players;
using Vek.Cloud.Server;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>Broadcasts the battle rotation once a second. The clients rotate the maps themselves, so the event never changes.</summary>
public sealed class BattleRotationComponent : IContextComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    /// <summary>Skips peers without an actor: in the middle of the key exchange, a client can't decrypt what it is sent.</summary>
    [UpdateHandler(1000)]
    public void Update()
    {
        var rotation = new BattleRotationEvent { MapIdentifier = { Value = 0 }, GameMode = { Value = 0 } };
        _context.ForEachPeer(peer =>
        {
            if (peer.GetActor() != null)
                peer.Send(rotation);
        });
    }
}
