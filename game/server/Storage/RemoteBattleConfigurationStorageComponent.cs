using Grimtread.Model.Battle;
using Vek.Cloud.Server;

namespace Grimtread.Server.Storage;

public sealed class RemoteBattleConfigurationStorageComponent : IBattleConfigurationStorageComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    public void Save(BattleConfiguration model, Action<string?> callback) =>
        BattleConfigurationStorage.Save(model, token => _context.Schedule(callback, token));

    public void Load(string token, Action<BattleConfiguration?> callback) =>
        BattleConfigurationStorage.Load(token, model => _context.Schedule(callback, model));
}
