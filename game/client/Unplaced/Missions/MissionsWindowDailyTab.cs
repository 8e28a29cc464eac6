/*
 * Builds the daily page with its cards, token road and claim-all button. A click on the button
 * reaches OnMissionRefresh, which starts RefreshMissions unless the run before it is still going.
 * That run awaits the Claim of one shown card after another.
 */
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Model.Missions;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>The daily missions, with the button that claims them all and the road that their tokens fill.</summary>
public sealed class MissionsWindowDailyTab : MissionsWindowTab
{
    /// <summary>
    /// The latest claim-all run, which doubles as the lock against a second one. It starts out
    /// completed so that the first click gets through.
    /// </summary>
    private Task _claimAll = Task.CompletedTask;

    public required MissionsRoad MissionsRoad { get; init; }

    public required Button ClaimAllButton { get; init; }

    public required MissionRefreshAnimation RefreshAnimation { get; init; }

    public override MissionType CurType => MissionType.Daily;

    public static MissionsWindowDailyTab Create(Transform parent, Button tabButton)
    {
        var page = UIKit.Group(parent, "daily");
        return page.Object.Add(new MissionsWindowDailyTab
        {
            TabButton = tabButton,
            MissionCards = CreateCards<MissionWindowDailyCard>(page, "token"),
            ClaimAllButton = UIKit.QuietButton<ButtonWidget>(page, "[ui_missions_claim_all]").At(Alignment.Center, 554f, 340f, 360f, 80f),
            MissionsRoad = MissionsRoad.Create(page).At(Alignment.Center, 0f, -360f, 1468f, 230f),
            RefreshAnimation = MissionRefreshAnimation.AddTo(page.Object),
        });
    }

    /// <summary>Claims all completed missions, one after the other. Ignored while it runs.</summary>
    public void OnMissionRefresh()
    {
        // IsCompleted is also true for a task that failed or was cancelled, so such a run doesn't
        // block the next click.
        if (_claimAll.IsCompleted)
            (_claimAll = RefreshMissions()).Forget();
    }

    protected override void OnCreated() => ClaimAllButton.Clicked += OnMissionRefresh;

    private async Task RefreshMissions()
    {
        // ActiveCards is a lazy filter on the cards' current state, which may change during an
        // await. ToList fixes the set at the start. An exception from one Claim ends the loop and
        // leaves the later cards unclaimed.
        foreach (var card in ActiveCards.OfType<MissionWindowDailyCard>().ToList())
            await card.Claim();
    }
}
