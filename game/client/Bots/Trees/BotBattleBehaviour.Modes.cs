/*
 * Assembles the trees of the battle modes, each built around a weighted choice among branches. A
 * branch pairs a score with nodes that run in parallel: its attack and debug nodes keep running,
 * so the movement or the freeze check decides when it ends. CreateVehicleBehaviour selects a tree
 * by game mode and difficulty. The helpers build new nodes at each call, and they must: Cleanup
 * walks the whole tree, so a node placed in two branches would be cleaned up twice.
 */
using Grimtread.Client.Bots.Nodes;
using Grimtread.Client.Bots.Nodes.Movement;
using Grimtread.Client.Bots.Nodes.Objectives;
using Grimtread.Client.Bots.Nodes.Pursuit;
using Grimtread.Client.Bots.Scoring;
using Vek.Core.Collections;
using Vek.Simulation.Behaviours;
using Parallel = Vek.Simulation.Behaviours.Parallel;

namespace Grimtread.Client.Bots.Trees;

// The trees of the battle modes. The order of the branches matters: when every weight is 0, the first one is chosen.
public sealed partial class BotBattleBehaviour
{
    /// <summary>
    /// Only the two resource branches get an attack node that also uses the ability; the others
    /// fire with SafeSimpleAttack alone. No branch checks for freezing, so each lasts until its
    /// movement ends or the selector chooses again.
    /// </summary>
    public Node InitBehaviourTraining(bool activeEmoji) => Choose(
        activeEmoji,
        Branch(new TakeResourceUtility(_env), new TakeResource(_env), CreateAttackNode()),
        Branch(new PatrolResourceSpawnUtility(_env), new PatrolResourceSpawn(_env), CreateAttackNode()),
        Branch(new AdvanceUtility(_env), new Advance(_env), CreateSafeAttackNode()),
        Branch(new RetreatUtility(_env), new Retreat(_env), CreateSafeAttackNode()),
        Branch(new HideUtility(_env), Hide(new MoveToHidingArea(_env), maxWaitSeconds: 5), CreateSafeAttackNode()),
        Branch(new PursuitEnemyUtility(_env), new PursuitEnemy(_env), CreateSafeAttackNode()),
        Branch(new PursuitAndPatrolEnemyUtility(_env), new PursuitAndPatrolEnemy(_env), CreateSafeAttackNode()));

    /// <summary>
    /// The bot spreads out, firing meanwhile, before it makes its first choice. An example of the
    /// zero case: at 90 percent health, with the ability available and a human as the nearest
    /// visible enemy, pursuit, booster, health and hiding each score 0, so pursuit is taken as the
    /// first branch.
    /// </summary>
    public Node CreateTeamDeathmatchBehaviour(bool activeEmoji) => new Sequence
    {
        new Parallel { new SpreadOut(_env), CreateAttackNode() },
        Choose(
            activeEmoji,
            Branch(
                new PursuitAndPatrolEnemyUtility(_env),
                CreateVisibleDebugNode("pursuit and patrol enemy"),
                CreateAttackNode(),
                UntilFrozen(new SimplePursuitAndPatrolEnemy(_env, delayAfterStop: 0))),
            TakeBoosterBranch(),
            TakeHealthBranch(),
            Branch(new HideUtility(_env), CreateVisibleDebugNode("Hide"), CreateAttackNode(), HideUntilFrozen(maxWaitSeconds: 5))),
    };

    /// <summary>
    /// Capturing and the detour hang together: near a human player's save zone capturing scores 0,
    /// while the detour scores 1000 if a human is visible. The weight thus moves from the first
    /// branch to the last.
    /// </summary>
    public Node CreateControlPointsBehaviour(bool activeEmoji) => Choose(
        activeEmoji,
        Branch(new TakeControlPointUtility(_env), CreateVisibleDebugNode("take control point"), CreateAttackNode(), Capture()),
        TakeHealthBranch(),
        TakeBoosterBranch(),
        Branch(
            new RetreatUtility(_env),
            CreateVisibleDebugNode("Rtrt"),
            CreateBattleRoyalAttackNode(),
            UntilFrozen(new BattleRoyaleRetreat(_env))),
        Branch(new BattleRoyaleHideUtility(_env), CreateVisibleDebugNode("Hide"), CreateAttackNode(), HideUntilFrozen(maxWaitSeconds: 5)),
        Branch(
            new PursuitAndPatrolEnemyUtility(_env),
            CreateVisibleDebugNode("persuit and patrol enemy"),
            CreateAttackNode(),
            UntilFrozen(new PursuitAndPatrolEnemy(_env))),
        Branch(new EnemyDetourUtility(_env), CreateVisibleDebugNode("enemy detour"), CreateAttackNode(), Detour()));

    /// <summary>
    /// There is no pursuit branch, yet the bot can still chase an enemy: Hide turns to PursuitEnemy
    /// when the bot remains visible in its cover.
    /// </summary>
    public Node CreateEasyControlPointsBehaviour(bool activeEmoji) => Choose(
        activeEmoji,
        Branch(new TakeControlPointUtility(_env), CreateSafeAttackWithAbilityNode(), Capture()),
        TakeHealthBranch(),
        TakeBoosterBranch(),
        Branch(new RetreatUtility(_env), CreateSafeAttackWithAbilityNode(), new BattleRoyaleRetreat(_env), new CheckFreeze(_env)),
        Branch(new BattleRoyaleHideUtility(_env), CreateSafeAttackWithAbilityNode(), HideUntilFrozen(maxWaitSeconds: 5)),
        Branch(new EnemyDetourUtility(_env), CreateSafeAttackWithAbilityNode(), Detour()));

    /// <summary>
    /// Outside the safe area pursuit and hiding score 0 and the safe zone branch 10000, which
    /// leaves only points and boxes to compete with the way back. Inside it, the safe zone branch
    /// scores 50 without a visible enemy and 0 with one in view.
    /// </summary>
    public Node CreateBattleRoyalBehaviour(bool activeEmoji) => new Sequence
    {
        new InitialDelay(new Range<float>(0.3f, 1.2f)),
        Choose(
            activeEmoji,
            SafeZoneBranch(CreateBattleRoyalAttackNode()),
            RoyalPursuitBranch(CreateBattleRoyalAttackNode(), new BattleRoyalPursuitEnemy(_env)),
            Branch(
                new BattleRoyaleHideUtility(_env),
                CreateVisibleDebugNode("Hide"),
                CreateBattleRoyalAttackNode(),
                HideUntilFrozen(maxWaitSeconds: 3)),
            TakePointsBranch(CreateBattleRoyalAttackNode()),
            BoxBranch(CreateBattleRoyalAttackNode())),
    };

    /// <summary>
    /// Differs from the normal battle royal tree by a fixed initial delay, safe attack nodes, its
    /// own pursuit node and the lack of a hiding branch.
    /// </summary>
    public Node CreateEasyBattleRoyalBehaviour(bool activeEmoji) => new Sequence
    {
        new InitialDelay(6),
        Choose(
            activeEmoji,
            SafeZoneBranch(CreateSafeBattleRoyalAttackNode()),
            RoyalPursuitBranch(CreateSafeBattleRoyalAttackNode(), new BattleRoyalTutorialPursuitEnemy(_env)),
            TakePointsBranch(CreateSafeBattleRoyalAttackNode()),
            BoxBranch(CreateSafeBattleRoyalAttackNode())),
    };

    /// <param name="startOnEvent">A bot that is created before the battle starts waits for <see cref="StartBotsEvent"/>.</param>
    public Node CreateIOBehaviour(bool activeEmoji, bool startOnEvent) => GateStart(startOnEvent, Choose(
        activeEmoji,
        Branch(new FindHidedRealPlayerUtility(_env), CreateOIAttackNode(), new FindHidedRealPlayer(_env)),
        Branch(new PursuitIOEnemyUtility(_env), CreateOIAttackNode(), UntilFrozen(new IOPursuitEnemy(_env))),
        Branch(new IOPatrolUtility(_env), CreateOIAttackNode(), new IOPatrol(_env))));

    /// <param name="startOnEvent">A bot that is created before the battle starts waits for <see cref="StartBotsEvent"/>.</param>
    public Node CreateIOTutorialBehaviour(bool activeEmoji, bool startOnEvent) => GateStart(startOnEvent, Choose(
        activeEmoji,
        Branch(
            new FindHidedRealPlayerUtility(_env),
            CreateSafeOIAttackNode(),
            new Sequence { new FindHidedRealPlayer(_env), Wait(0.5f, 1) }),
        Branch(
            new PursuitIOEnemyUtility(_env),
            CreateSafeOIAttackNode(),
            UntilFrozen(new NeedIOTutorialSlowDown(_env)
            {
                new Sequence { new IOTutorialPursuitEnemy(_env), Wait(0.5f, 1) },
                new IOTutorialPursuitEnemy(_env),
            })),
        Branch(new IOPatrolUtility(_env), CreateSafeOIAttackNode(), new IOPatrol(_env))));

    /// <summary>
    /// Advancing is the fallback here because it comes first. Each branch may use the ability,
    /// unlike in the training tree.
    /// </summary>
    public Node CreateBaseDestroyBehaviour(bool activeEmoji) => Choose(
        activeEmoji,
        Branch(new AdvanceUtility(_env), new Advance(_env), CreateAttackNode()),
        Branch(new RetreatUtility(_env), new Retreat(_env), CreateAttackNode()),
        Branch(new AttackEnemyBaseUtility(_env), new PatrolEnemyBase(_env), CreateAttackNode()),
        Branch(new TakeResourceUtility(_env), new TakeResource(_env), CreateAttackNode()),
        Branch(new HideUtility(_env), Hide(new MoveToHidingArea(_env), maxWaitSeconds: 5), CreateAttackNode()),
        Branch(new PatrolResourceSpawnUtility(_env), new PatrolResourceSpawn(_env), CreateAttackNode()),
        Branch(new PursuitEnemyUtility(_env), new PursuitEnemy(_env), CreateAttackNode()),
        Branch(new PursuitAndPatrolEnemyUtility(_env), new PursuitAndPatrolEnemy(_env), CreateAttackNode()));

    /// <summary>
    /// Whether the battle has started is read once, while the tree is being built. A bot built
    /// after the start gets the bare tree, as it would otherwise wait for an event that may have
    /// passed.
    /// </summary>
    private Node GateStart(bool startOnEvent, Node tree) =>
        startOnEvent && !_env.IsBattleStarted ? new Sequence { new WaitStartEvent(), tree } : tree;

    /// <summary>
    /// The wait of 3 to 5 seconds keeps the branch, and the attack beside it, running after the
    /// capture node has succeeded.
    /// </summary>
    private Sequence Capture() => new() { UntilFrozen(new TakeControlPoint(_env)), Wait(3, 5) };

    /// <summary>
    /// The order matters: the detour begins only after Stop has succeeded.
    /// </summary>
    private Sequence Detour() => new() { new Stop(_env), new DetourEnemy(_env) };

    /// <summary>
    /// The pickup node waits after the approach; without that wait the branch would end on arrival,
    /// before the pickup time has passed.
    /// </summary>
    private UtilityNode TakeHealthBranch() => Branch(
        new TakeHealthResourceUtility(_env), CreateVisibleDebugNode("TkHthPwrUp"), CreateAttackNode(), CreateTakeHealthResourceNode());

    private UtilityNode TakeBoosterBranch() => Branch(
        new TakeBoosterResourceUtility(_env),
        CreateVisibleDebugNode("TkBoosterPwrUp"),
        CreateAttackNode(),
        CreateTakeBoosterResourceNode());

    /// <summary>
    /// The freeze check stands directly among the nodes, which Branch runs in parallel, so it ends
    /// the whole branch.
    /// </summary>
    private UtilityNode SafeZoneBranch(Node attack) => Branch(
        new PatrolSafeZoneUtility(_env), CreateVisibleDebugNode("PatrolSafeZone"), attack, new PatrolSafeZone(_env), new CheckFreeze(_env));

    /// <summary>
    /// The caller supplies the attack and the pursuit, so the normal and the easy tree share one
    /// score. Pass new nodes at each call.
    /// </summary>
    private UtilityNode RoyalPursuitBranch(Node attack, Node pursuit) => Branch(
        new PursuitAndPatrolEnemyUtility(_env), CreateVisibleDebugNode("pursuit and patrol enemy"), attack, UntilFrozen(pursuit));

    /// <summary>
    /// Unlike the health and booster branches, this one also checks for freezing, even during the
    /// pickup wait.
    /// </summary>
    private UtilityNode TakePointsBranch(Node attack) => Branch(
        new TakePointPowerUpUtility(_env),
        CreateVisibleDebugNode("TkBoosterPwrUp"),
        attack,
        CreateTakePointResourceNode(),
        new CheckFreeze(_env));

    /// <summary>
    /// The bot stays in the branch for 1.5 seconds after reaching the box. An attacker sets the
    /// score to 0, but that takes effect only at the selector's next choice.
    /// </summary>
    private UtilityNode BoxBranch(Node attack) => Branch(
        new PatrolPowerUpBoxUtility(_env),
        CreateVisibleDebugNode("PatrolBox"),
        attack,
        new Sequence { new PatrolPowerUpBox(_env), new WaitTime(1.5f) },
        new CheckFreeze(_env));
}
