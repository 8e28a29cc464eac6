using Grimtread.Client.Hud.Sectors;
using Grimtread.Model;
using Vek.Core.Events;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Tutorial.Hints;

/// <summary>Explains capturing until the hero's team has taken a sector.</summary>
[Window(WindowItemType.Widget)]
public sealed class ControlSectorsTutorialWidget : ModeTutorialWidget
{
    protected override Task Handle(CancellationToken cancellation)
    {
        if (ShowUnlessTrained(GameMode.ControlSectors, "[ui_battle_sectors_hint_01]"))
            Observers.Add(new EventObserver<ControlSectorsCaptureEffectEvent>(OnCapture));
        return Task.CompletedTask;
    }

    private void OnCapture(ControlSectorsCaptureEffectEvent e)
    {
        if (e.TeamIndex == LocalPlayer.Current.TeamIndex)
            Complete();
    }
}
