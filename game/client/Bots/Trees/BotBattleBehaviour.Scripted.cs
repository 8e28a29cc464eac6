/*
 * Builds the root node of a scripted bot without the choice by difficulty and game mode that
 * regular bots go through. One entry method picks a tree by tutorial stage, the other by trial
 * mode, and both assign RootNode. Call one of them before Update, which does nothing while the
 * root is null.
 */
using Grimtread.Client.Bots.Controllers;
using Grimtread.Client.Bots.Nodes;
using Grimtread.Client.Bots.Nodes.Attacks;
using Grimtread.Client.Bots.Nodes.Movement;
using Grimtread.Client.Bots.Nodes.Pursuit;
using Grimtread.Client.Bots.Scoring;
using Grimtread.Model.Rules;
using Grimtread.Model.Tutorials;
using Grimtread.Model.Vehicles;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Simulation.Behaviours;
using Parallel = Vek.Simulation.Behaviours.Parallel;

namespace Grimtread.Client.Bots.Trees;

// The scripted trees of the first battle and of the trial range.
public sealed partial class BotBattleBehaviour
{
    public void InitTutorialBehaviourTree(TutorialBotSpawnParams tutorialBotSpawnParams)
    {
        switch (tutorialBotSpawnParams.TutorialStage)
        {
            case TutorialStageType.BossAttack:
                RootNode = CreateBossTutorialBehaviour();
                break;

            case TutorialStageType.AimingAttack:
                // The bot drives to its point, waits up to 2 seconds and then fires. The burst
                // time is looked up once, while the tree is being built.
                RootNode = new Sequence
                {
                    new MoveToPoint(_env, tutorialBotSpawnParams.TargetPosition, direct: true),
                    Wait(0, 2),
                    new TutorialAttack(_env, GetBurstTimeInMs(FindBotVehicleConfigId(tutorialBotSpawnParams.Vehicle.VehicleId))),
                };
                break;

            default:
                Log.Error($"bot battle behaviour :: wrong tutorial stage for bot control {tutorialBotSpawnParams.TutorialStage}");
                // The endless wait keeps the bot idle under an unknown stage.
                RootNode = new WaitTime(float.MaxValue);
                break;
        }
    }

    /// <summary>
    /// Only Move and Patrol use the patrol points. A mode not listed leaves the root null, so the
    /// bot does nothing.
    /// </summary>
    public void InitTrialBehaviourTree(GameConfigModel.TrialModel.Bot.BehaviourMode mode, List<Vector2> patrolPoints) =>
        RootNode = mode switch
        {
            GameConfigModel.TrialModel.Bot.BehaviourMode.Dummy => new Parallel { new WaitTime(float.MaxValue) },
            GameConfigModel.TrialModel.Bot.BehaviourMode.Move => new FollowRoute(_env, patrolPoints),
            GameConfigModel.TrialModel.Bot.BehaviourMode.Attack => new Parallel { new SimpleAttack(_env, disableAimDeviation: false) },
            GameConfigModel.TrialModel.Bot.BehaviourMode.Patrol =>
                new Parallel { new FollowRoute(_env, patrolPoints), new SimpleAttack(_env, disableAimDeviation: false) },
            _ => null,
        };

    /// <summary>
    /// A bot missing from the configuration arrives as Undefined and gets 100 ms.
    /// </summary>
    private static long GetBurstTimeInMs(VehicleConfig.Identifier vehicle) => vehicle switch
    {
        VehicleConfig.Identifier.JeepMachineGun => 3200,
        VehicleConfig.Identifier.JeepJumper => 50,
        _ => 100,
    };

    /// <summary>
    /// A failed search is logged, not thrown, so the tree is still built.
    /// </summary>
    private static VehicleConfig.Identifier FindBotVehicleConfigId(int characterId)
    {
        if (GameConfigStorage.ConfigModel.Tutorial.Bots.Find(bot => bot.Identifier == characterId) is { } found)
            return found.VehicleIdentifier;

        Log.Error($"bot battle behaviour :: bot not found in config id = {characterId}");
        return VehicleConfig.Identifier.Undefined;
    }

    /// <summary>
    /// Outside the safe area pursuit scores 0 while patrolling never scores below 100, so the boss
    /// patrols there.
    /// </summary>
    private IsAlive CreateBossTutorialBehaviour() => WhileAlive(new Sequence
    {
        new InitialDelay(new Range<float>(1, 2)),
        Choose(
            activeEmoji: false,
            Branch(new PursuitIOEnemyUtility(_env), CreateBossAttackNode(), new SimplePursuitAndPatrolEnemy(_env, delayAfterStop: 0)),
            Branch(new IOPatrolUtility(_env), CreateBossAttackNode(), new IOPatrol(_env))),
    });

    /// <summary>
    /// Reporting Running keeps a finished attack from ending the branch, which leaves that to the
    /// movement.
    /// </summary>
    private Node CreateBossAttackNode() => AlwaysRunning(new SafeTutorialBossAttack(_env, disableAimDeviation: false));
}
