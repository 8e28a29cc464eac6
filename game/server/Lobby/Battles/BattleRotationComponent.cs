using Grimtread.Model.Messages;
using Vek.Cloud.Server;
using Vek.Network.Dispatch;

namespace Grimtread.Server.Lobby.Battles;

/// <summary>Broadcasts the battle rotation once a second. The clients rotate the maps themselves, so the event never changes.</summary>
public sealed class BattleRotationComponent : IContextComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    [UpdateHandler(1000)]
    public void Update() => _context.Broadcast(new BattleRotationEvent { MapIdentifier = { Value = 0 }, GameMode = { Value = 0 } });
}
