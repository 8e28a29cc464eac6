using Grimtread.Client.Bots.Nodes;
using Grimtread.Client.Bots.Nodes.Abilities;
using Grimtread.Client.Bots.Nodes.Attacks;
using Grimtread.Client.Bots.Nodes.Movement;
using Grimtread.Client.Bots.Nodes.Objectives;
using Grimtread.Client.Bots.Nodes.Pursuit;
using Grimtread.Client.Bots.Scoring;
using Grimtread.Model;
using Grimtread.Model.Bots;
using Grimtread.Model.Play;
using Vek.Core.Cleaning;
using Vek.Core.Collections;
using Vek.Core.Logging;
using Vek.Simulation.Behaviours;
using Level = Grimtread.Model.Bots.BotConfig.BotDifficulty.Level;
using Parallel = Vek.Simulation.Behaviours.Parallel;

namespace Grimtread.Client.Bots.Trees;

/// <summary>Builds and owns the behaviour tree of one bot. The tree is kept across the deaths of the bot's character.</summary>
public sealed partial class BotBattleBehaviour(
    Level difficultyLevel, BotBattleBehaviourConfig botBehaviourConfig, PlayConfig playConfig, IBotEnvironment botEnvironment) : ICleanable
{
    private static int _botIndexCounter;

    private readonly IBotEnvironment _env = botEnvironment;

    /// <summary>The sequence number of this behaviour within the process.</summary>
    public int BotIndex { get; } = _botIndexCounter++;

    /// <summary>The root of the tree, or null for a bot that does nothing.</summary>
    public Node? RootNode { get; private set; }

    /// <summary>Builds the tree for the bot's kind and, for a vehicle, its difficulty and the game mode.</summary>
    /// <exception cref="ArgumentException">There is no tree for this combination.</exception>
    public void InitRegularBehaviourTree() => RootNode = botBehaviourConfig.Behaviour switch
    {
        BotBattleBehaviourConfig.BehaviourType.Dummy => new Parallel { new Avoidance() },
        BotBattleBehaviourConfig.BehaviourType.RegularVehicle => WhileAlive(CreateVehicleBehaviour()),
        BotBattleBehaviourConfig.BehaviourType.TrackedMine => new Parallel { new TrackedMinePursuit(_env) },
        BotBattleBehaviourConfig.BehaviourType.Turret => new Parallel { new SimpleAttack(_env, disableAimDeviation: true) },
        var other => throw new ArgumentOutOfRangeException(nameof(botBehaviourConfig), other, "Unknown kind of bot"),
    };

    public void Update() => RootNode?.Update();

    /// <summary>Exits the running nodes, which stops the bot and its fire.</summary>
    public void Reset() => RootNode?.Reset();

    /// <summary>Ends the event subscriptions of all nodes.</summary>
    public void Cleanup()
    {
        if (RootNode != null)
            Cleanup(RootNode);
    }

    private static void Cleanup(Node node)
    {
        (node as ICleanable)?.Cleanup();
        foreach (var child in node.Children)
            Cleanup(child);
    }

    /// <summary>Keeps a node from ending the parallel in which it runs.</summary>
    private static ResultSetter AlwaysRunning(Node node) => new(Result.Running) { node };

    /// <summary>A choice of the utility selector. It ends with the first of its nodes that ends.</summary>
    private static UtilityNode Branch(IUtility utility, params ReadOnlySpan<Node> nodes)
    {
        var parallel = new Parallel();
        parallel.Add(nodes);
        return new UtilityNode(utility) { parallel };
    }

    private static WaitTime Wait(float minSeconds, float maxSeconds) => new(new Range<float>(minSeconds, maxSeconds));

    private Node CreateVehicleBehaviour()
    {
        if (difficultyLevel > Level.IO)
            throw new ArgumentOutOfRangeException(nameof(difficultyLevel), difficultyLevel, "Unknown bot difficulty");

        var isTraining = difficultyLevel <= Level.Training3;
        var isEasy = difficultyLevel == Level.Level1;
        if (isEasy)
            Log.Info("bot battle behaviour :: easy mode");

        var emoji = _env.GameMode != GameMode.Tutorial;
        return _env.GameMode switch
        {
            GameMode.ResourceHunting or GameMode.BaseDestroy or GameMode.TeamDeathmatch when isTraining => InitBehaviourTraining(emoji),
            GameMode.ResourceHunting or GameMode.BaseDestroy when !isEasy => CreateTeamDeathmatchBehaviour(emoji),
            GameMode.TeamDeathmatch => CreateTeamDeathmatchBehaviour(emoji),
            GameMode.ControlPoints or GameMode.ControlSectors or GameMode.ControlSectorsTutorial when isEasy =>
                CreateEasyControlPointsBehaviour(emoji),
            GameMode.ControlSectors or GameMode.ControlSectorsTutorial => CreateControlPointsBehaviour(emoji),
            GameMode.BattleRoyal when !isTraining => CreateBattleRoyalBehaviour(emoji),
            GameMode.BattleRoyalTutorial when !isTraining => CreateEasyBattleRoyalBehaviour(emoji),
            GameMode.BattleIO when !isTraining => CreateIOBehaviour(emoji && isEasy, startOnEvent: false),
            GameMode.BattleIOTutorial when !isTraining => CreateIOTutorialBehaviour(emoji && isEasy, startOnEvent: true),
            _ => throw new ArgumentException($"Unsupported battle mode {_env.GameMode} for the bot difficulty {difficultyLevel}"),
        };
    }

    private IsAlive WhileAlive(Node tree) => new(_env) { tree, new DelegateValue(() => Result.Fail) };

    /// <summary>
    /// Builds the root of a mode's tree: a weighted choice among the branches, with the emoji reactions running in parallel.
    /// </summary>
    private Parallel Choose(bool activeEmoji, params ReadOnlySpan<Node> branches)
    {
        var selector = new UtilityRandomSelector(new RecheckUtilityProvider(_env));
        selector.Add(branches);
        return activeEmoji ? new Parallel { selector, new SimpleEmoji(_env) } : new Parallel { selector };
    }

    private Parallel UntilFrozen(Node movement) => new() { movement, new CheckFreeze(_env) };

    /// <summary>Takes cover and waits there; a bot that is still visible in its cover goes for the enemy instead.</summary>
    private Sequence Hide(Node moveToCover, float maxWaitSeconds) => new()
    {
        moveToCover,
        new IsInvisible(_env) { new Sequence { new Stop(_env), Wait(2, maxWaitSeconds) }, new PursuitEnemy(_env) },
    };

    private Sequence HideUntilFrozen(float maxWaitSeconds) => Hide(UntilFrozen(new MoveToHidingArea(_env)), maxWaitSeconds);

    /// <summary>Fires the gun, and the ability whenever it finds a target.</summary>
    private static Node Attack(Node ability, Node gun) => new Parallel { AlwaysRunning(ability), AlwaysRunning(gun) };

    private Node CreateAttackNode() => Attack(new AbilityUsage(_env), new SimpleAttack(_env, disableAimDeviation: false));

    private Node CreateSafeAttackNode() => AlwaysRunning(new SafeSimpleAttack(_env));

    private Node CreateSafeAttackWithAbilityNode() => Attack(new SafeAbilityUsage(_env), new SafeSimpleAttack(_env));

    private Node CreateOIAttackNode() => Attack(new IOAbilityUsage(_env), new SimpleIOAttack(_env, disableAimDeviation: false));

    private Node CreateSafeOIAttackNode() => Attack(new IOSafeAbilityUsage(_env), new SafeSimpleIOAttack(_env));

    private Node CreateBattleRoyalAttackNode() => Attack(new AbilityUsage(_env), new BattleRoyalSimpleAttack(_env));

    private Node CreateSafeBattleRoyalAttackNode() => Attack(new SafeAbilityUsage(_env), new SafeBattleRoyalAttack(_env));

    private Node CreateTakeHealthResourceNode() => PickUp(new TakeHealthResource(_env));

    private Node CreateTakeBoosterResourceNode() => PickUp(new TakeBoosterResource(_env));

    private Node CreateTakePointResourceNode() => PickUp(new TakePointResource(_env));

    private Sequence PickUp(TakeResource approach) => new() { approach, new WaitTime(playConfig.CollecatablePickupTime) };

    private Node CreateVisibleDebugNode(string title) => AlwaysRunning(new VisibleDebug(_env) { State = title });
}
