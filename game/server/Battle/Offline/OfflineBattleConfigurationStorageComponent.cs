using Grimtread.Model.Battle;
using Grimtread.Server.Storage;
using Vek.Cloud.Server;
using Vek.Core.Logging;

namespace Grimtread.Server.Battle.Offline;

/// <summary>Gives an in-process room the configuration in <see cref="OfflineModeCache"/>.</summary>
public sealed class OfflineBattleConfigurationStorageComponent : IBattleConfigurationStorageComponent
{
    private BaseContext _context = null!;

    public void Init(BaseContext context) => _context = context;

    /// <summary>Does nothing and never calls back: an in-process room stores no configurations.</summary>
    public void Save(BattleConfiguration model, Action<string?> callback)
    {
    }

    public void Load(string token, Action<BattleConfiguration?> callback)
    {
        var config = OfflineModeCache.RoomPassport?.Token == token ? OfflineModeCache.BattleConfiguration : null;
        if (config == null)
            Log.Error("Cannot find valid battle configuration");

        _context.Schedule(callback, config);
    }
}
