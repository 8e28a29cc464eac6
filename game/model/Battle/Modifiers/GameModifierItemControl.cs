using Grimtread.Model.Battle.Vehicles;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Entities;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>Gives an item to the first vehicle that has stood on it without a break, and then lets it work there.</summary>
public abstract class GameModifierItemControl : IEntityControl
{
    private readonly Dictionary<int, Stopwatch> _assigningTimers = []; // by the characters that stand on the free item
    private readonly Stopwatch _activationTimer = new();
    private readonly Stopwatch _durationTimer = new();
    private VehicleScanner? _scanner;
    private Character? _character;

    protected GameWorld World { get; private set; } = null!;

    protected GameModifierItem Item { get; private set; } = null!;

    public void Init(GameWorld gameWorld, IEntity entity)
    {
        World = gameWorld;
        Item = (GameModifierItem)entity;
    }

    /// <summary>Puts the item within reach, once it knows its place.</summary>
    public void Setup() => _scanner = new VehicleScanner(World, Item.Position, Item.Config.Radius);

    public void Update(float dt)
    {
        if (_scanner == null || !Item.IsAlive)
            return;

        if (Item.IsActive)
            Work();
        else if (!Item.IsAssigned)
            Offer(_scanner.GetCharacters());
        else if (_activationTimer.HasReached(Item.Config.ActivationTime))
            Activate();
    }

    /// <summary>The item goes on for its whole time from now.</summary>
    public void Reactivate()
    {
        _durationTimer.Restart();
        if (_character != null)
            OnReactivate(_character);
    }

    /// <summary>The item begins to work on the character.</summary>
    protected virtual void OnActivate(Character character)
    {
    }

    /// <summary>It is working already, and its time begins anew.</summary>
    protected virtual void OnReactivate(Character character)
    {
    }

    /// <summary>Every tick from then on.</summary>
    protected virtual void UpdateModifier(Character character)
    {
    }

    /// <summary>Its time is over. Not called for a character that dies before.</summary>
    protected virtual void OnDeactivate(Character character)
    {
    }

    private static bool IsAmong(List<Character> characters, int characterId)
    {
        foreach (var character in characters)
        {
            if (character.CharacterId == characterId)
                return true;
        }

        return false;
    }

    private void Offer(List<Character> characters)
    {
        Item.IsBeingAssigned = characters.Count > 0;
        foreach (var characterId in _assigningTimers.Keys)
        {
            if (!IsAmong(characters, characterId))
                _assigningTimers.Remove(characterId);
        }

        foreach (var character in characters)
        {
            if (!_assigningTimers.TryGetValue(character.CharacterId, out var timer))
                _assigningTimers.Add(character.CharacterId, timer = Stopwatch.StartNew());

            if (timer.ElapsedMilliseconds <= (long)(Item.Config.AssignTime * 1000))
                continue;

            World.GetSystem<GameModifierSystem>()!.OnAssign(Item, character); // asks who has an item already: not this one yet
            Item.OwnerCharacterId = character.CharacterId;
            Item.IsAssigned = true;
            _activationTimer.Restart();
            return;
        }
    }

    private void Activate()
    {
        Item.IsActive = true;
        _durationTimer.Restart();
        _character = World.CharacterSystem.GetCharacterById(Item.OwnerCharacterId);
        if (_character != null)
            OnActivate(_character);
    }

    private void Work()
    {
        if (_character != null)
            UpdateModifier(_character);

        if (!_durationTimer.HasReached(Item.Config.DurationTime))
            return;

        Item.IsActive = false;
        Item.IsAlive = false;
        if (_character != null)
            OnDeactivate(_character);
    }
}
