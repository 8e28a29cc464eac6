/*
 * Holds what the mission pages share: a row of cards, their link to the tab, and the way missions
 * reach them through MissionsHelper. A subclass names its mission type and builds its cards with
 * CreateCards.
 */
using Grimtread.Client.UI;
using Grimtread.Model.Missions;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>A page of mission cards.</summary>
public abstract class MissionsWindowTab : WindowTab
{
    private const int CardCount = 3;

    public required IReadOnlyList<MissionWindowCard> MissionCards { get; init; }

    public abstract MissionType CurType { get; }

    public MissionsWindow? MissionsWindow => TabRoot as MissionsWindow;

    /// <summary>
    /// Filtered anew at each enumeration, so the result follows the cards that ShowMissions turns
    /// on and off.
    /// </summary>
    public IEnumerable<MissionWindowCard> ActiveCards => MissionCards.Where(card => card.Object.IsActive);

    public override void Configurate(ITabRoot root)
    {
        base.Configurate(root);
        foreach (var card in MissionCards)
            card.Configurate(this);
    }

    public void ShowMissions(IEnumerable<Mission> missions) => MissionsHelper.UpdateMissionsVisual(MissionCards, missions);

    /// <summary>
    /// The window's title repeats the caption of this tab's button. Nothing happens while the root
    /// is unset or isn't a MissionsWindow.
    /// </summary>
    public override void UpdateTab() => MissionsWindow?.Title.Value = Localization.Get(GetButtonLocalizationKey());

    /// <summary>
    /// The offsets for i = 0, 1 and 2 are -500, 0 and 500. The cards start hidden and appear when
    /// ShowMissions gives them a mission.
    /// </summary>
    protected static List<MissionWindowCard> CreateCards<T>(Transform page, string rewardIcon) where T : MissionWindowCard, new() =>
    [
        .. Enumerable.Range(0, CardCount)
            .Select(i => MissionWindowCard.Create<T>(page, rewardIcon).At(Alignment.Center, (i - 1) * 500f, 30f, 468f, 480f).Hidden()),
    ];
}
