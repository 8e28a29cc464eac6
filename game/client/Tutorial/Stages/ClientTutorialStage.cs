using Grimtread.Client.Platform.Analytics;
using Grimtread.Model.Tutorials;
using Vek.Core.Cleaning;

namespace Grimtread.Client.Tutorial.Stages;

/// <summary>The stages of the tutorial. Each shows its hint, waits for its goal and then has the manager move on.</summary>
public static partial class ClientTutorialStage
{
    private static TutorialManager Manager => TutorialManager.Instance;

    /// <summary>Returns null for a value that has no stage.</summary>
    public static Base? Create(TutorialStageType type) => type switch
    {
        TutorialStageType.Moving => new Moving(type) { PointsCount = 5 },
        TutorialStageType.AimingAttack => new Attacking(type) { CharactersToDestroy = [10, 11, 12] },
        TutorialStageType.PickupBoosters => new PickupCollectables(type),
        TutorialStageType.BossAttack => new Attacking(type) { CharactersToDestroy = [15] },
        TutorialStageType.MetalGrab => new Moving(type) { PointsCount = 0 },
        TutorialStageType.MovingToHiding or TutorialStageType.Hiding => new Moving(type) { PointsCount = 1 },
        TutorialStageType.AutoAttack => new Attacking(type) { CharactersToDestroy = [13] },
        TutorialStageType.MovingToAbility =>
            new Moving(type) { PointsCount = 1, OnActivationComplete = static () => Manager.EnableVehicleCollision(true) },
        TutorialStageType.Ability => new AbilityUsing(type) { CharactersToDestroy = [15, 16] },
        TutorialStageType.CompleteBattleTutorial => new CaptureControlPoint(type),
        TutorialStageType.FirstBattleCompleted => new BattleCompleted(type),
        TutorialStageType.Renaming or TutorialStageType.Completed => new Click(type) { ClicksCount = 1 },
        _ => null,
    };

    private static void Report(TutorialEventStep step) => new TutorialStepAnalyticsEvent(step).Launch();

    public abstract class Base(TutorialStageType type)
    {
        private const float PauseBetweenStages = 0.7f;

        public TutorialStageType Type => type;

        public bool Active { get; private set; }

        /// <summary>The stage's event subscriptions, which end with it.</summary>
        protected CleanableKeeper Observers { get; } = new();

        public virtual void OnActivate() => Active = true;

        public virtual void OnDeactivate()
        {
            Active = false;
            Observers.Cleanup();
        }

        public virtual void OnStepComplete(int tutorialStep)
        {
        }

        protected void CompleteAfterPause()
        {
            OnDeactivate();
            Manager.Delays.Schedule(PauseBetweenStages, Manager.NextTutorialStage);
        }

        protected void CompleteAtOnce()
        {
            OnDeactivate();
            Manager.NextTutorialStage();
        }
    }
}
