/*
 * Shows the icon and rewards of a new league, and reveals the reward items one at a time. OnShow
 * fills the widgets and resets the counter, then each event from an AnimationTrigger below the
 * window calls ShowNextReward, which advances the counter by one item.
 */
using Grimtread.Client.UI;
using Grimtread.Client.UI.Dialogs;
using Grimtread.Client.UI.Effects;
using Grimtread.Client.Unplaced.Effects;
using Grimtread.Model.Leagues;
using Grimtread.Model.Popups;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Leagues;

public sealed record NewLeaguePopupArgs(NewLeaguePopupData Data) : IWindowArgs;

/// <summary>Announces a newly reached league.</summary>
[Window(WindowItemType.Popup)]
public sealed class NewLeaguePopup : Window
{
    private int _curActive;

    public required LeagueIco LeagueIco { get; init; }

    public required LeagueRewardWidget LeagueRewardWidget { get; init; }

    public static SceneObject Build()
    {
        var frame = WindowFrame.Dialog("new league", "[ui_lobby_leagues_new]", 820f, 760f).HidingOnClose();
        UIParticles.Rays(frame.Body, Theme.OwnVehicle.WithAlpha(0.35f), 420f).At(Alignment.Top, 0f, -60f, 420f, 420f);
        UIKit.MainButton<Button>(frame.Body, "[ui_continue]", 36f).InButtonRow(0).Clicked += frame.Close.Click;
        return frame.Attach(new NewLeaguePopup
        {
            LeagueIco = LeagueIco.Create(frame.Body, 96f).At(Alignment.Top, 0f, -150f, 230f, 240f),
            LeagueRewardWidget = LeagueRewardWidget.Create(frame.Body).At(Alignment.Bottom, 0f, 170f, 620f, 150f),
        });
    }

    public override void OnShow(IWindowArgs? args)
    {
        // The arguments are required: null or another type throws here.
        var league = ((NewLeaguePopupArgs)args!).Data.NewLeague;
        // The window is hidden on close and can be shown again, so the reveal has to restart at
        // the first item.
        _curActive = 0;
        LeagueIco.UpdateIco(league);
        LeagueRewardWidget.SetReward(new LeagueConfig { League = league });
    }

    /// <summary>Lets the next unlocked item pop up.</summary>
    public void ShowNextReward()
    {
        // Events beyond the number of active items are ignored: with two items, a third event does
        // nothing.
        if (_curActive >= LeagueRewardWidget.ActiveCount)
            return;

        var item = LeagueRewardWidget.RewardItems[_curActive++].Transform;
        // The scale drops to zero before the item is activated, so that it does not flash at full
        // size before the tween.
        item.LocalScale = Vector3.Zero;
        item.Object.SetActive(true);
        item.TweenScale(1f, 0.3f).Ease(Ease.OutBack);
    }

    protected override void OnCreated()
    {
        // Inactive children are included, because triggers on objects that are still hidden need
        // the handler too.
        foreach (var trigger in Object.AllInChildren<AnimationTrigger>(includeInactive: true))
            trigger.OnEventRaised += ShowNextReward;
    }
}
