using Grimtread.Model;
using Vek.Core.Events;
using Vek.Simulation.Client;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Hints;

/// <summary>Explains the team deathmatch until the hero's second kill.</summary>
[Window(WindowItemType.Widget)]
public sealed class TeamDeathMatchTutorialWidget : ModeTutorialWidget
{
    private int _killsLeft;

    protected override Task Handle(CancellationToken cancellation)
    {
        _killsLeft = 2;
        if (ShowUnlessTrained(GameMode.TeamDeathmatch, "[ui_battle_tdm_hint_01]"))
            Observers.Add(new EventObserver<CharacterDestroyedEvent>(OnCharacterDestroyed));
        return Task.CompletedTask;
    }

    private void OnCharacterDestroyed(CharacterDestroyedEvent e)
    {
        if (IsHeroKill(e.Character) && --_killsLeft == 0)
            Complete();
    }
}
