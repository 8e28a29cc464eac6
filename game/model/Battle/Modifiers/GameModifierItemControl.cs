using Grimtread.Model.Battle.Vehicles;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Entities;
using Vek.Simulation.World;

namespace Grimtread.Model.Battle.Modifiers;

/// <summary>Assigns an item to the first vehicle that stays on it long enough, then runs its effect.</summary>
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

    /// <summary>Makes the item collectable. Call it after the item's own setup.</summary>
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

    /// <summary>Restarts the effect's duration.</summary>
    public void Reactivate()
    {
        _durationTimer.Restart();
        if (_character != null)
            OnReactivate(_character);
    }

    /// <summary>Called when the effect starts.</summary>
    protected virtual void OnActivate(Character character)
    {
    }

    /// <summary>Called when the running effect's duration is restarted.</summary>
    protected virtual void OnReactivate(Character character)
    {
    }

    /// <summary>Called on every tick while the effect runs.</summary>
    protected virtual void UpdateModifier(Character character)
    {
    }

    /// <summary>Called when the effect expires, but not if the character dies first.</summary>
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

            World.GetSystem<GameModifierSystem>()!.OnAssign(Item, character); // first, or it would find this item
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
