using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Model.Tutorials;
using Vek.Core.Events;
using Vek.Simulation.Client;

namespace Grimtread.Client.Tutorial.Stages;

public static partial class ClientTutorialStage
{
    /// <summary>The tutorial stage that waits until all of its targets are destroyed.</summary>
    public sealed class Attacking(TutorialStageType type) : Base(type)
    {
        private int _targetCount;

        public required List<int> CharactersToDestroy { get; init; }

        public override void OnActivate()
        {
            base.OnActivate();
            if (Type == TutorialStageType.AimingAttack)
                Manager.KillCount = 0;
            _targetCount = CharactersToDestroy.Count;
            Observers.Add(new EventObserver<CharacterDestroyedEvent>(OnCharacterDestroyed));
            Manager.ActivateCurrentTutorialCharacter(Type);
            TutorialInfoWidget.Show(Type);
            CheckTargets();
        }

        private void OnCharacterDestroyed(CharacterDestroyedEvent e)
        {
            if (!CharactersToDestroy.Remove(e.Character.CharacterId))
                return;
            Report(TutorialEventStepExtensions.FromKillsCount(Manager.KillCount++));
            CheckTargets();
        }

        private void CheckTargets()
        {
            if (Type is TutorialStageType.AimingAttack or TutorialStageType.BossAttack)
            {
                var quest = Type == TutorialStageType.BossAttack
                    ? TutorialQuestWidgetState.Quest04Boss
                    : TutorialQuestWidgetState.Quest02Enemies;
                new TutorialQuestWidgetEvent(quest, _targetCount - CharactersToDestroy.Count, _targetCount).Launch();
            }

            if (CharactersToDestroy.Count == 0)
                CompleteAfterPause();
        }
    }
}
