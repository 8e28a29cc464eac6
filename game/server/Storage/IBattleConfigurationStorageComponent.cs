using Grimtread.Model.Battle;
using Vek.Cloud.Server;

namespace Grimtread.Server.Storage;

/// <summary>Stores battle configurations by token. Callbacks run on the context's fiber and get null on any failure.</summary>
public interface IBattleConfigurationStorageComponent : IContextComponent
{
    /// <summary>Stores the configuration and calls back with its new token.</summary>
    void Save(BattleConfiguration model, Action<string?> callback);

    void Load(string token, Action<BattleConfiguration?> callback);
}
