using Grimtread.Client.Lobby.Missions;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Model.Missions;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>Base of the cards of the missions window, which show the reward and a claim button.</summary>
public abstract class MissionWindowCard : MissionCardFull
{
    public Button ButtonClaim { get; init; } = null!;

    public Text Amount { get; init; } = null!;

    /// <summary>The reward's icon, from which claimed tokens start their flight.</summary>
    public Image RewardIcon { get; init; } = null!;

    public SceneObject ClaimedState { get; init; } = null!;

    public MissionsWindowTab? WindowTab { get; private set; }

    public override bool WithColor => true;

    public virtual bool CanClaim => false;

    public static T Create<T>(Transform parent, string rewardIcon) where T : MissionWindowCard, new()
    {
        var card = UIFactory.Panel(parent, "mission").Rect;
        var (bar, counter) = UIKit.LabelledBar(card, "bar-blue");
        return card.Object.Add(new T
        {
            DifficultyIco = UIKit.Icon(card, "crosshair").At(Alignment.Top, 0f, -36f, 96f, 96f),
            Description = UIKit.Label(card, "", 28f).Tinted(Theme.TextStrong).Wrapped().Across(Alignment.Top, -140f, 76f, 30f),
            ProgressSlider = bar.Across(Alignment.Top, -222f, 44f, 36f),
            MissionCounter = counter,
            RewardIcon = UIKit.Icon(card, rewardIcon).At(Alignment.Top, -46f, -288f, 60f, 60f),
            Amount = UIKit.Title(card, "", Theme.Large).Aligned(Alignment.Left).At(Alignment.Top, 66f, -290f, 140f, 56f),
            ClaimedState = UIKit.Icon(card, "check").Tinted(Theme.Gain).At(Alignment.Bottom, 0f, 34f, 64f, 64f).Object,
            ButtonClaim = UIKit.MainButton<ButtonWidget>(card, "[ui_daily_reward_claim]", Theme.Medium)
                .Across(Alignment.Bottom, 26f, 80f, 36f),
        });
    }

    public void Configurate(MissionsWindowTab tab) => WindowTab = tab;

    public override void SetMission(Mission mission)
    {
        base.SetMission(mission);
        Amount.Value = $"+{mission.RewardAmount}";
        ButtonClaim.Object.SetActive(CanClaim);
        ClaimedState.SetActive(mission.IsRewardAcquired);
    }

    public override void UpdateCounter(int count)
    {
        base.UpdateCounter(count);
        var isDone = count >= CurMission?.MaxCounter;
        ProgressSlider.Bar!.Get<Image>()!.Sprite = Sprite.Load(isDone ? "bar-green" : "bar-blue");
        if (isDone)
            MissionCounter.Value = Localization.Get("[ui_mission_done]");
    }

    public virtual void OnButtonClaim()
    {
    }

    protected override void OnCreated() => ButtonClaim.Clicked += OnButtonClaim;
}

/// <summary>A weekly mission, which cannot be claimed here.</summary>
public sealed class MissionWindowWeeklyCard : MissionWindowCard;
