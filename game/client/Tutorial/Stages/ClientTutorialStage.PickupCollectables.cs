using Grimtread.Client.Battle.Events;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Client.Vehicles.Wrecks;
using Grimtread.Model.Maps;
using Grimtread.Model.Messages;
using Grimtread.Model.Tutorials;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Network;
using Vek.Simulation.Client;

namespace Grimtread.Client.Tutorial.Stages;

public static partial class ClientTutorialStage
{
    /// <summary>The tutorial stage that drops one pick-up of each kind and waits until all are collected.</summary>
    public sealed class PickupCollectables(TutorialStageType type) : Base(type)
    {
        public const int CollectablesCount = 3;
        private const float DropInterval = 0.1f;

        private int _collectablesCollected;

        public override void OnActivate()
        {
            base.OnActivate();
            Observers.Add(new EventObserver<CollectableEvent>(OnCollected));
            new HideCorpseEvent().Launch();
            TutorialInfoWidget.Show(Type);
            WoundHero();
            Drop(8, CollectableType.Booster);
            Manager.Delays.Schedule(DropInterval, static () => Drop(0, CollectableType.Points));
            Manager.Delays.Schedule(2 * DropInterval, static () => Drop(-8, CollectableType.Health));
            ShowQuest();
        }

        private static void Drop(float x, CollectableType type) => new SpawnTutorialCollectableTask(new Vector2(x, 13), type).Launch();

        // A vehicle at full health leaves the repair kit lying.
        private static void WoundHero()
        {
            if (CharacterManager.Instance.GetHeroCharacter() is not { } hero || hero.Health < hero.MaxHealth)
                return;
            var request = NetworkPool.GetOperation<TutorialMakeVehicleDamagedRequest>();
            request.CharacterId.Value = hero.CharacterId;
            request.Send();
        }

        private void OnCollected(CollectableEvent e)
        {
            Report(TutorialEventStepExtensions.FromBoosterCounter(++_collectablesCollected));
            ShowQuest();
            if (_collectablesCollected < CollectablesCount)
                return;
            TutorialInfoWidget.Hide();
            CompleteAfterPause();
        }

        private void ShowQuest() =>
            new TutorialQuestWidgetEvent(TutorialQuestWidgetState.Quest03Boosters, _collectablesCollected, CollectablesCount).Launch();
    }
}
