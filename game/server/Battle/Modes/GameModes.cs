/*
 * Maps each playable mode to a pair: a configurator that adds the mode's configs, and a factory
 * that builds the room component running it. Both lookups go through GetEntry, which throws for a
 * mode without an entry, so a new mode can be played only once it is listed here. Modifier
 * components are created apart from the table, since a modifier may need none.
 */
using Grimtread.Model;
using Grimtread.Server.Battle.Modes.BaseDestroy;
using Grimtread.Server.Battle.Modes.BattleRoyal;
using Grimtread.Server.Battle.Modes.ControlPoints;
using Grimtread.Server.Battle.Modes.ControlSectors;
using Grimtread.Server.Battle.Modes.ResourceHunting;
using Grimtread.Server.Battle.Modes.TeamDeathmatch;
using Grimtread.Server.Battle.Modes.Trial;
using Grimtread.Server.Battle.Modes.Tutorial;
using Grimtread.Server.Battle.Modes.Waves;
using Grimtread.Server.Battle.Room;
using Vek.Simulation.Rooms;

namespace Grimtread.Server.Battle.Modes;

/// <summary>The table of playable game modes: what each adds to the world, and the component that runs it.</summary>
public static class GameModes
{
    /// <summary>
    /// The configurators are built once, together with this table, and the same instance is handed
    /// out on each request, so they must not hold the state of a single battle. Components come
    /// from a factory, since each belongs to one room. Modes can share either half: TeamDeathmatch
    /// takes the configurator type of ControlSectors, and BattleRoyalTutorial runs the same
    /// component type as BattleRoyal.
    /// </summary>
    private static readonly Dictionary<GameMode, Entry> Entries = new()
    {
        [GameMode.ResourceHunting] = new(new ResourceHuntingOrvaneConfigurator(), room => new ResourceHuntingComponent(room)),
        [GameMode.BaseDestroy] = new(new BaseDestroyOrvaneConfigurator(), room => new BaseDestroyComponent(room)),
        [GameMode.Tutorial] = new(new TutorialOrvaneConfigurator(), room => new TutorialComponent(room)),
        [GameMode.Trial] = new(new BaseOrvaneConfigurator(), room => new TrialComponent(room)),
        [GameMode.ControlPoints] = new(new ControlPointsOrvaneConfigurator(), room => new ControlPointsComponent(room)),
        [GameMode.TeamDeathmatch] = new(new ControlSectorsOrvaneConfigurator(), room => new TeamDeathmatchComponent(room)),
        [GameMode.ControlSectors] = new(new ControlSectorsOrvaneConfigurator(), room => new ControlSectorsComponent(room)),
        [GameMode.ControlSectorsTutorial] = new(new ControlSectorsOrvaneConfigurator(), room => new ControlSectorsTutorialComponent(room)),
        [GameMode.BattleRoyal] = new(new BattleRoyalOrvaneConfigurator(), room => new BattleRoyalComponent(room)),
        [GameMode.BattleRoyalTutorial] = new(new BattleRoyalOrvaneConfigurator(), room => new BattleRoyalComponent(room)),
        [GameMode.BattleIO] = new(new BattleIOOrvaneConfigurator(), room => new BattleIOComponent(room)),
        [GameMode.BattleIOTutorial] = new(new BattleIOOrvaneConfigurator(), room => new BattleIOComponent(room)),
    };

    public static IGameModeOrvaneConfigurator GetConfigurator(GameMode mode) => GetEntry(mode).Configurator;

    /// <summary>
    /// Runs the factory on each call, so two calls for one room give two separate components.
    /// </summary>
    public static IGameModeComponent CreateComponent(GameMode mode, RoomContext room) => GetEntry(mode).CreateComponent(room);

    /// <summary>Creates the modifier's room component, or returns null for a modifier that needs no component.</summary>
    public static IGameModifierComponent? CreateModifierComponent(GameModifier modifier, RoomContext room) =>
        modifier == GameModifier.NpcAssistant ? new NpcAssistantComponent(room) : null;

    /// <summary>
    /// Entry is a reference type, so GetValueOrDefault gives null for a missing mode, and the throw
    /// turns that into an error that names it.
    /// </summary>
    private static Entry GetEntry(GameMode mode) =>
        Entries.GetValueOrDefault(mode) ?? throw new ArgumentOutOfRangeException(nameof(mode), mode, "No room can run this game mode.");

    private sealed record Entry(IGameModeOrvaneConfigurator Configurator, Func<RoomContext, IGameModeComponent> CreateComponent);
}
