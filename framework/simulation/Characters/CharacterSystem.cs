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
/// The characters of a world. Nobody destroys one by hand: it leaves at the first update that finds its health below 1.
/// </summary>
public sealed class CharacterSystem : IGameWorldSystem
{
    private readonly Dictionary<int, CharacterControl> _controlsById = [];

    // Both hold the same characters at the same places: they grow and shrink together.
    private readonly List<Character> _characters = [];
    private readonly List<CharacterControl> _controls = [];

    private readonly List<Character> _immuneCharacters = [];

    // In turn, so that an id rests before it comes back. Some messages give it only one byte.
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

    /// <summary>None when the wanted id is taken.</summary>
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

    /// <summary>Characters of every kind.</summary>
    public List<Character> GetCharactersByOwner(int ownerId) => _characters.FindAll(character => character.OwnerId == ownerId);

    /// <summary>Vehicles only.</summary>
    public List<Character> GetCharactersByTeamIndex(int teamIndex) =>
        _characters.FindAll(character => character.CharacterType == CharacterType.Vehicle && character.TeamIndex == teamIndex);

    /// <summary>Nothing hurts the character for that many milliseconds from now on.</summary>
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

    /// <summary>A character to create.</summary>
    public sealed record CharacterDesc
    {
        /// <summary>Take the next free id; then <see cref="CharacterId"/> stays 0.</summary>
        public bool GenerateCharacterId { get; init; }

        public int CharacterId { get; init; }

        public byte OwnerId { get; init; }

        public Vector2 Position { get; init; }

        /// <summary>Where it looks and aims at first.</summary>
        public Vector2 Direction { get; init; }

        public int Health { get; init; }

        public byte TeamIndex { get; init; }

        /// <summary>Its class tells the factory what to make.</summary>
        public required CharacterConfig CharacterConfig { get; init; }

        public float DamageMultiplier { get; init; }
    }
}
