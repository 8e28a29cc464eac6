using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Identifiers;
using Vek.Core.Logging;
using Vek.Core.Metering;
using Vek.Core.Time;
using Vek.Simulation.Records;
using Vek.Simulation.World;
using static Vek.Network.Dispatch.CustomHandlerDispatcher;

namespace Vek.Simulation.Characters;

/// <summary>
/// Owns the characters of a world. There is no destroy method: a character is removed on the first update with its health below 1.
/// </summary>
public sealed class CharacterSystem : IGameWorldSystem
{
    private readonly Dictionary<int, CharacterControl> _controlsById = [];

    // Parallel lists: the same index refers to the same character.
    private readonly List<Character> _characters = [];
    private readonly List<CharacterControl> _controls = [];

    private readonly List<Character> _immuneCharacters = [];

    // Round-robin, so that IDs aren't reused immediately. Some messages store the ID in one byte.
    private readonly IdGenerator.Int _characterIdGenerator = new(1, 256);

    private GameWorld _world = null!;

    public event Action<Character>? OnCharacterCreated;

    public event Action<Character>? OnCharacterDestroyed;

    public ICharacterFactory CharacterFactory { get; set; } = new DefaultCharacterFactory();

    public IReadOnlyList<Character> Characters => _characters;

    public IReadOnlyList<CharacterControl> CharacterControls => _controls;

    public void Init(GameWorld gameWorld) => _world = gameWorld;

    public IReadOnlyCollection<HandlerInfo> GetCustomHandlers() =>
    [
        HandlerInfo.Create<CharacterCreatedHandlerAttribute, Action<Character>>(handler => OnCharacterCreated += handler),
        HandlerInfo.Create<CharacterDestroyedHandlerAttribute, Action<Character>>(handler => OnCharacterDestroyed += handler),
    ];

    /// <summary>Creates a character. Returns null if the requested ID is in use.</summary>
    public Character? CreateCharacter(CharacterDesc desc)
    {
        if (_controlsById.ContainsKey(desc.CharacterId))
        {
            Log.Error("Character already existed = " + desc.CharacterId);
            return null;
        }

        var character = CharacterFactory.Create(desc.CharacterConfig);
        character.Trust = true;
        character.Aim = desc.Direction;
        character.TeamIndex = desc.TeamIndex;
        character.Direction = desc.Direction;
        character.Position = desc.Position;
        character.Health = desc.Health;
        character.DamageDealingMultiplier = desc.DamageMultiplier;
        character.CharacterId = desc.GenerateCharacterId
            ? _characterIdGenerator.AcquireId()
            : _characterIdGenerator.AcquireId(desc.CharacterId);
        character.OwnerId = desc.OwnerId;

        var control = new CharacterControl(_world, character);
        control.OnCharacterCreated();
        _characters.Add(character);
        _controls.Add(control);
        _controlsById.Add(character.CharacterId, control);
        OnCharacterCreated?.Invoke(character);
        return character;
    }

    public Character? GetCharacterById(int characterId) => GetCharacterControl(characterId)?.Character;

    public CharacterControl? GetCharacterControl(int characterId) => _controlsById.GetValueOrDefault(characterId);

    /// <summary>
    /// Moves a character to the last position accepted from its client, instead of on the next tick. A shot then starts where the client
    /// has shown it.
    /// </summary>
    public void ApplyMovement(Character character) => GetCharacterControl(character.CharacterId)?.Move();

    /// <summary>Returns an owner's characters of all types.</summary>
    public List<Character> GetCharactersByOwner(int ownerId) => _characters.FindAll(character => character.OwnerId == ownerId);

    /// <summary>Returns a team's vehicles, excluding other character types.</summary>
    public List<Character> GetCharactersByTeamIndex(int teamIndex) =>
        _characters.FindAll(character => character.CharacterType == CharacterType.Vehicle && character.TeamIndex == teamIndex);

    /// <summary>Makes a character invulnerable for <paramref name="immortalPeriod"/> milliseconds.</summary>
    public void SetCharacterImmortalPeriod(Character character, long immortalPeriod)
    {
        character.ImmortalTillTimestamp = TimeInfo.GlobalTimestamp + immortalPeriod;
        _immuneCharacters.Add(character);
    }

    public void Record(BattleRecord.Frame frame) => frame.Record(_characters);

    [WorldUpdateHandler]
    public void Update(float deltaTime)
    {
        var point = PerformanceMeter.Register(WorldPerformancePointType.BattleCharacterUpdate);
        for (var i = _characters.Count - 1; i >= 0; i--)
        {
            if (_characters[i].Health < 1)
                DestroyCharacter(i);
        }

        for (int i = 0, count = _controls.Count; i < count; i++)
            _controls[i].Update();

        for (var i = _immuneCharacters.Count - 1; i >= 0; i--)
        {
            if (_immuneCharacters[i].IsImmortal)
                continue;

            _immuneCharacters[i].ImmortalTillTimestamp = 0;
            _immuneCharacters.FastRemoveAtIndex(i);
        }

        point?.Done();
    }

    private void DestroyCharacter(int index)
    {
        var control = _controls[index];
        OnCharacterDestroyed?.Invoke(control.Character);
        _characters.FastRemoveAtIndex(index);
        _controls.FastRemoveAtIndex(index);
        _controlsById.Remove(control.Character.CharacterId);
        control.OnCharacterDestroyed();
        _characterIdGenerator.ReleaseId(control.Character.CharacterId);
    }

    /// <summary>The parameters for creating a character.</summary>
    public sealed record CharacterDesc
    {
        /// <summary>When true, the next free ID is assigned. Leave <see cref="CharacterId"/> at 0.</summary>
        public bool GenerateCharacterId { get; init; }

        public int CharacterId { get; init; }

        public byte OwnerId { get; init; }

        public Vector2 Position { get; init; }

        /// <summary>The initial facing and aim direction.</summary>
        public Vector2 Direction { get; init; }

        public int Health { get; init; }

        public byte TeamIndex { get; init; }

        /// <summary>The character's config, whose type selects what the factory creates.</summary>
        public required CharacterConfig CharacterConfig { get; init; }

        public float DamageMultiplier { get; init; }
    }
}
