/*
 * Gives each vehicle of an owner on this client a Driver when it is first seen and steps it once
 * per frame. Movements handed to the AddMovement hook meanwhile are gathered in a single batch
 * request, which Step launches after the loop. A destroyed vehicle loses its driver, and after
 * Clear the next Step builds new ones from the current positions.
 */
using Vek.Core.Events;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using Vek.Simulation.Navigation;
using CharacterDestroyedEvent = Vek.Simulation.Client.CharacterDestroyedEvent;

namespace Vek.Simulation.Tests.Skirmish;

/// <summary>Drives the local player's vehicle and those of this client's bots.</summary>
internal sealed class Drivers
{
    private readonly NavigationSystem _navigation = Arena.CreateNavigation();
    private readonly Dictionary<int, Driver> _drivers = [];
    private readonly Random _random;
    private CharacterBatchMovementRequest? _report; // of this frame

    public Drivers(int seed)
    {
        _random = new Random(seed);
        _ = new EventObserver<CharacterDestroyedEvent>(OnDestroyed);
        CharacterManager.Instance.AddCharacterMovement = AddMovement;
        CharacterManager.Instance.SyncManager.CustomCharacterSynchronizerCreator = (character, info) => new Synchronizer(character, info);
    }

    public IEnumerable<Driver> All => _drivers.Values;

    public void Step(float dt, bool isTruce)
    {
        foreach (var character in CharacterManager.Instance.Storage.Characters)
        {
            if (!OwnerManager.Instance.IsMyOwner(character.OwnerId))
                continue;

            // The driver copies position and direction from the character now and from then on
            // goes by its own.
            if (!_drivers.TryGetValue(character.CharacterId, out var driver))
                _drivers[character.CharacterId] = driver = new Driver(character, _navigation, _random);

            driver.Step(dt, isTruce);
        }

        // Stays null when no movement was added, and then nothing is sent.
        if (_report != null)
            new SendRequestTask(_report).Launch();

        // The launched request must not receive the next frame's movements, so AddMovement takes
        // another from the pool.
        _report = null;
    }

    public void Clear() => _drivers.Clear();

    private void AddMovement(int characterId, CharacterMovementData movement)
    {
        _report ??= NetworkPool.GetOperation<CharacterBatchMovementRequest>();
        var param = _report.Data.CreateItem();
        param.Set(characterId, movement);
        _report.Data.Add(param);
    }

    private void OnDestroyed(CharacterDestroyedEvent e) => _drivers.Remove(e.Character.CharacterId);

    /// <summary>Bots are driven here like the player.</summary>
    private sealed class Synchronizer(Character character, CharacterInfoParam initialParam) : CharacterSynchronizer(character, initialParam)
    {
        /// <summary>
        /// Trusted vehicles of my bots are left out, since Driver sets their position here.
        /// </summary>
        public override bool NeedSync => base.NeedSync && !(Character.Trust && IsMyBotVehicle);
    }
}
