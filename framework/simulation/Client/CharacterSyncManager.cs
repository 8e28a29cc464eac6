using Vek.Cloud.Messages.Game;
using Vek.Core.Events;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>Updates the synchronizers of all characters every frame.</summary>
public sealed class CharacterSyncManager
{
    private readonly Dictionary<int, CharacterSynchronizer> _characterSynchronizers = [];
    private readonly Stopwatch _updateStopwatch = Stopwatch.StartNew();

    public CharacterSyncManager()
    {
        _ = new EventObserver<CharacterDestroyedEvent>(OnCharacterDestroyed);
        _ = new NetworkEventObserver<HeroJoinedRoomEvent>(OnHeroJoinedRoom);
        _ = new TimingUpdate(UpdateSynchronizers, instantStart: true);
    }

    /// <summary>Optional factory for game-specific synchronizers.</summary>
    public Func<Character, CharacterInfoParam, CharacterSynchronizer>? CustomCharacterSynchronizerCreator { get; set; }

    /// <summary>
    /// Creates a character's synchronizer. Whether the local player controls it is fixed here, even if its owner changes later.
    /// </summary>
    public void CreateSynchronizer(Character character, CharacterInfoParam initialParam)
    {
        var synchronizer = CustomCharacterSynchronizerCreator?.Invoke(character, initialParam)
            ?? new CharacterSynchronizer(character, initialParam);
        synchronizer.IsHeroCharacter = OwnerManager.Instance.GetHeroOwner()?.OwnerId == character.OwnerId;
        _characterSynchronizers[character.CharacterId] = synchronizer;
    }

    public CharacterSynchronizer? GetSynchronizer(int characterId) => _characterSynchronizers.GetValueOrDefault(characterId);

    public void OnGameInfoEvent(GameInfoEvent e)
    {
        // An unknown character is no error: its movement overtakes its initial state whenever that has to be resent.
        foreach (var info in e.Characters.Params)
            GetSynchronizer(info.CharacterId.Value)?.UpdateInfo(info, e.Timestamp.Value);
    }

    public void Clear() => _characterSynchronizers.Clear();

    private void UpdateSynchronizers(int deltaInMs)
    {
        var dt = _updateStopwatch.ElapsedMilliseconds / 1000f;
        _updateStopwatch.Restart();
        foreach (var synchronizer in _characterSynchronizers.Values)
            synchronizer.Update(dt);
    }

    private void OnCharacterDestroyed(CharacterDestroyedEvent e) => _characterSynchronizers.Remove(e.Character.CharacterId);

    /// <summary>Requests a full sync, after which the server sends regular updates.</summary>
    private void OnHeroJoinedRoom(HeroJoinedRoomEvent e) =>
        new SendRequestTask(NetworkPool.GetOperation<NeedSyncRequest>()).Launch();
}
