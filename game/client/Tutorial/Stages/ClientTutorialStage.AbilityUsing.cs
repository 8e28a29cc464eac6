using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.Requests;
using Grimtread.Client.Tutorial.FirstBattle;
using Grimtread.Model.Messages;
using Grimtread.Model.Tutorials;
using Vek.Core.Events;
using Vek.Network;
using Vek.Network.Client;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Stages;

public static partial class ClientTutorialStage
{
    /// <summary>The tutorial stage that keeps the hero's ability charged until its targets are destroyed.</summary>
    public sealed class AbilityUsing(TutorialStageType type) : Base(type)
    {
        public required List<int> CharactersToDestroy { get; init; }

        public override void OnActivate()
        {
            base.OnActivate();
            Observers.Add(new NetworkEventObserver<AbilityActivatedEvent>(OnAbilityActivated));
            Observers.Add(new EventObserver<CharacterDestroyedEvent>(OnCharacterDestroyed));
            Manager.ActivateCurrentTutorialCharacter(Type);
            TutorialInfoWidget.Show(Type);
            CheckTargets();
        }

        private void OnAbilityActivated(AbilityActivatedEvent e)
        {
            foreach (var id in CharactersToDestroy)
            {
                OrvaneEngine.Instance.SetCharacterProperty(id, Vek.Simulation.Messages.CharacterProperty.ImmortalPeriod, 0);
                Report(TutorialEventStep.SuperFired);
            }
        }

        private void OnCharacterDestroyed(CharacterDestroyedEvent e)
        {
            if (CharactersToDestroy.Remove(e.Character.CharacterId))
                Report(TutorialEventStep.Destroyed_6th_tank);
            CheckTargets();
        }

        private void CheckTargets()
        {
            if (CharactersToDestroy.Count == 0)
            {
                UIManager.Instance.DirectlyHide<InputWidget>();
                CompleteAtOnce();
            }
            else if (CharacterManager.Instance.GetHeroCharacter() is { } hero)
            {
                var request = NetworkPool.GetOperation<TutorialFillAbilityPowerRequest>();
                request.CharacterId.Value = hero.CharacterId;
                request.Send();
            }
        }
    }
}
