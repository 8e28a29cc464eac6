/*
 * Forwards reads to the session in _battle, so callers needn't hold a session that the next
 * CreateBattle replaces. DestroyBattle leaves the field set, which keeps these members readable
 * after the scene is unloaded. Only the audio controller is stored here, because it exists before
 * the session does.
 */
using Grimtread.Client.Battle.Input;
using Grimtread.Client.Battle.MapObjects;
using Grimtread.Client.Battle.MapObjects.Collectables;
using Grimtread.Client.Battle.Modes;
using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Bots.Controllers;
using Grimtread.Client.Hud.Overheads;
using Grimtread.Client.Platform.Audio;
using Grimtread.Model;

namespace Grimtread.Client.Battle.Lifecycle;

// The members of the current battle, for code that isn't part of it. They are null before the first battle, and stay those of the
// last one until the next is created.
public sealed partial class BattleLifecycle
{
    /// <summary>
    /// Without a battle this returns the enum's zero value, which can't be told from a battle that
    /// really has it. TeamMode and GameModifier behave the same way.
    /// </summary>
    public GameMode GameMode => _battle?.GameMode ?? default;

    public TeamMode TeamMode => _battle?.TeamMode ?? default;

    public GameModifier GameModifier => _battle?.GameModifier ?? default;

    /// <summary>
    /// The exclamation mark only silences the compiler: before the first battle a caller gets null
    /// despite the type.
    /// </summary>
    public ControlPointsRegistry ControlPointsRegistry => _battle?.ControlPointsRegistry!;

    public IGameModeController GameModeController => _battle?.GameModeController!;

    public IGameModifierController? GameModifierController => _battle?.GameModifierController;

    public SpawnController SpawnController => _battle?.SpawnController!;

    public AbilityController AbilityController => _battle?.AbilityController!;

    public InputController InputController => _battle?.InputController!;

    public RoundTimerControler RoundTimerController => _battle?.RoundTimerController!;

    public RoundScoreController RoundScoreController => _battle?.RoundScoreController!;

    public RoundEndController RoundEndController => _battle?.RoundEndController!;

    public NavigationController NavigationController => _battle?.NavigationController!;

    public IBotController BotController => _battle?.BotController!;

    /// <summary>
    /// Set by CreateAudioSourceController before the map loads and then passed to the new session.
    /// Between those two steps it already belongs to the next battle, while the other members still
    /// show the last one.
    /// </summary>
    public AudioSourceController AudioSourceController { get; private set; } = null!;

    public PointerTargetController PointerTargetController => _battle?.PointerTargetController!;

    public CollectablesController CollectablesController => _battle?.CollectablesController!;

    public EffectFactory EffectFactory => _battle?.EffectFactory!;

    public ShotFactory ShotFactory => _battle?.ShotFactory!;

    public ObjectFactory ObjectFactory => _battle?.ObjectFactory!;

    public HudFactory HudFactory => _battle?.HudFactory!;

    public InputDispatcher InputDispatcher => _battle?.InputDispatcher!;
}
