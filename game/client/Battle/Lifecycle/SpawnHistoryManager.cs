using Grimtread.Model.Messages;
using Vek.Core.Registry;
using Vek.Core.Time;
using Vek.Network.Client;

namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>Remembers the last announced spawn time of every owner.</summary>
public sealed class SpawnHistoryManager : BaseManager<SpawnHistoryManager>
{
    private readonly Dictionary<int, long> _spawnTimestamps = [];

    public SpawnHistoryManager() => _ = new NetworkEventObserver<CharacterSpawnEvent>(OnCharacterSpawn);

    /// <summary>Returns the owner's last spawn time in global milliseconds, or 0 when none is known.</summary>
    public long GetSpawnTimeStampByOwnerId(int ownerId) => _spawnTimestamps.GetValueOrDefault(ownerId);

    private void OnCharacterSpawn(CharacterSpawnEvent e) =>
        _spawnTimestamps[e.CharacterOwnerId.Value] = e.SpawnTimestamp.ValueOr(TimeInfo.GlobalTimestamp);
}
