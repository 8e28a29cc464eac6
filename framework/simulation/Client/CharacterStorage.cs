/*
 * Keeps the client's characters by ID and, in a separate list, the views that show them.
 * ParseCharacterInfo registers a new character with its synchronizer and, if it has a config, its
 * view; a known character is skipped there and changes through its synchronizer. DestroyCharacter
 * undoes this and launches the event on which CharacterSyncManager drops the synchronizer. The
 * lookups return null when nothing matches.
 */
using Vek.Core.Logging;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Client;

/// <summary>The client's characters and their views.</summary>
public sealed class CharacterStorage(CharacterManager characterManager)
{
    private readonly Dictionary<int, Character> _characters = [];

    /// <summary>The character views, in creation order.</summary>
    public List<ICharacterBehaviour> CharacterBehaviours { get; } = [];

    public IReadOnlyCollection<Character> Characters => _characters.Values;

    /// <summary>Creates the character if it is new and alive. Later changes are applied by its synchronizer.</summary>
    public void ParseCharacterInfo(CharacterInfoParam characterParam)
    {
        // An update without health is a delta that arrived before the initial state.
        var characterId = characterParam.CharacterId.Value;
        // The same test drops repeated states of a dead character, which would otherwise recreate
        // it after DestroyCharacter.
        if (_characters.ContainsKey(characterId) || characterParam.Health.ValueOrDefault <= 0)
            return;

        var config = characterParam.CharacterConfigId.IsInitialized
            ? characterManager.GetConfig(characterParam.CharacterConfigId.Value)
            : null;
        var character = new Character(config)
        {
            CharacterId = characterId,
            OwnerId = characterParam.OwnerId.ValueOrDefault,
            Aim = characterParam.Aim.ValueOrDefault,
        };
        // CreateSynchronizer compares the OwnerId set above with the hero's, and the default
        // synchronizer writes the initial position and health into the character, so this comes
        // before the view and the event.
        characterManager.SyncManager.CreateSynchronizer(character, characterParam);
        _characters.Add(characterId, character);
        // With a null config the character is still registered and synchronized, but gets no view
        // here.
        if (config != null)
            CreateBehaviour(character);

        new CharacterCreatedEvent(character).Launch();
    }

    public void DestroyCharacter(int characterId)
    {
        if (_characters.TryGetValue(characterId, out var character))
        {
            // Zeroed before the event, so that observers see a dead character even if the last
            // update left some health.
            character.Health = 0;
            new CharacterDestroyedEvent(character).Launch();
            _characters.Remove(characterId);
        }

        // Runs even if the ID isn't in the dictionary, because the views are kept separately.
        // Without a matching view it does nothing.
        GetCharacterBehaviour(characterId)?.Die();
        CharacterBehaviours.RemoveAll(behaviour => behaviour.Character.CharacterId == characterId);
    }

    public Character? GetCharacter(int characterId) => _characters.GetValueOrDefault(characterId);

    /// <summary>The local player's vehicle.</summary>
    public Character? GetHeroCharacter()
    {
        if (OwnerManager.Instance.GetHeroOwner() is not { } hero)
            return null;

        foreach (var character in _characters.Values)
        {
            if (character.OwnerId == hero.OwnerId && character.CharacterType == CharacterType.Vehicle)
                return character;
        }

        return null;
    }

    public ICharacterBehaviour? GetCharacterBehaviour(int characterId)
    {
        foreach (var behaviour in CharacterBehaviours)
        {
            if (behaviour.Character.CharacterId == characterId)
                return behaviour;
        }

        return null;
    }

    /// <summary>
    /// If no view can be created, the error is logged and the character stays registered without
    /// one.
    /// </summary>
    public void CreateBehaviour(Character character)
    {
        if (CharacterBehaviourCreateDelegate.FindOrCreate(character) is not { } behaviour)
        {
            Log.Error("character storage :: create behaviour failed, behaviour == null, character owner id " + character.OwnerId
                + ", character id = " + character.CharacterId);
            return;
        }

        CharacterBehaviours.Add(behaviour);
        behaviour.Setup(character);
    }

    /// <summary>Removes all characters. Their views are left to be destroyed with the scene.</summary>
    public void Clear()
    {
        // No CharacterDestroyedEvent is launched here, so the synchronizers stay until
        // CharacterSyncManager.Clear is called.
        CharacterBehaviours.Clear();
        _characters.Clear();
    }
}
