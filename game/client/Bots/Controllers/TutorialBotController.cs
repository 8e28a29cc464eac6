using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Trees;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Bots;
using Grimtread.Model.Play;
using Vek.Core.Events;
using Vek.Core.Scheduling;
using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;

namespace Grimtread.Client.Bots.Controllers;

/// <summary>The bot controller of the first battle. The tutorial hands it each bot; they perceive only each other and the player.</summary>
public sealed class TutorialBotController(BattleSession battle) : IBotController
{
    private readonly List<Bot> _bots = [];
    private readonly List<CharacterAdapter> _characters = [];
    private readonly WorldData _worldData = new();
    private readonly EventObserver<CharacterBehaviourEvent> _characterBehaviourEventObserver = new();
    private TimingUpdate? _update;

    public IReadOnlyList<Bot> Bots => _bots;

    public void OnCreate() => _characterBehaviourEventObserver.Subscribe(OnCharacterBehaviourEvent);

    public void OnStart() => _update ??= new TimingUpdate(OnUpdate, instantStart: true);

    public void OnStop()
    {
        _update?.Stop();
        _update = null;
    }

    public void OnDestroy()
    {
        OnStop();
        _characterBehaviourEventObserver.Unsubscribe();
        foreach (var bot in _bots)
            bot.Cleanup();

        _bots.Clear();
    }

    /// <param name="spawnParams">A <see cref="TutorialBotSpawnParams"/>.</param>
    public void SpawnBot(IBotSpawnParams spawnParams)
    {
        var tutorialParams = (TutorialBotSpawnParams)spawnParams;
        var character = new BotVehicle(tutorialParams.Vehicle);
        _characters.Add(character);

        var settings = new BotBattleBehaviourConfig();
        var environment = new BotEnvironment(battle, settings, character, _characters, _worldData);
        var behaviour = new BotBattleBehaviour(Level.Level1, settings, PlayConfigStorage.PlayConfig, environment);
        behaviour.InitTutorialBehaviourTree(tutorialParams);
        _bots.Add(new Bot(behaviour, environment));
    }

    private void OnUpdate(int deltaTimeInMs)
    {
        for (var i = 0; i < _bots.Count; i++)
            _bots[i].Update();
    }

    private void OnCharacterBehaviourEvent(CharacterBehaviourEvent e)
    {
        if (e.Status == CharacterBehaviourEvent.ObjectStatus.Disabled)
            RemoveCharacter(e.Character);
        else if (e is { Status: CharacterBehaviourEvent.ObjectStatus.Setted, Character: VehicleBehaviour { IsHeroOwner: true } hero })
            _characters.Add(new BotVehicle(hero));
    }

    private void RemoveCharacter(StandardCharacterBehaviour view)
    {
        if (_characters.Find(candidate => candidate.View == view) is not { } character)
            return;

        _characters.Remove(character);
        if (_bots.Find(candidate => candidate.Environment.Character == character) is not { } bot)
            return;

        _bots.Remove(bot);
        bot.Cleanup();
    }
}
