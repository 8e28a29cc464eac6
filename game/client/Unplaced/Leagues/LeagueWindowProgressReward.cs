/*
 * Builds a reward button with two alternative cards and drives its look and its claim. SetReward
 * derives the state from the user's data, and the cards read it back from this object. A click
 * goes through OnButtonClaim, which starts a claim task but changes nothing here, so SetReward
 * must be called again to show the result.
 */
using Grimtread.Client.Lobby;
using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Grimtread.Client.Unplaced.Effects;
using Grimtread.Model.Leagues;
using Vek.Core.Collections;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>One league reward. Rewards are claimed strictly in the order of their identifiers.</summary>
public sealed class LeagueWindowProgressReward : Component
{
    private const float ClaimedScale = 0.88f;

    /// <summary>
    /// The Idle state swells the card from 1 to 1.08 at its midpoint and back to 1, then returns to
    /// rest.
    /// </summary>
    private static readonly AnimatorGraph Hop = new AnimatorGraph()
        .State("rest", 0f)
        .State("Idle", 0.5f, static (card, t) => card.Transform.LocalScale = Vector3.One * (1f + 0.08f * MathF.Sin(t * MathF.PI)),
            next: "rest");

    private LeagueRewardConfig? _leagueRewardConfig;

    public required Button ClaimRewardButton { get; init; }

    public required SceneObject GlowBack { get; init; }

    public required IdleAnimationController AnimationController { get; init; }

    public required IReadOnlyList<LeagueRewardCardBase> RewardCards { get; init; }

    public bool IsClaimed { get; private set; }

    public bool IsAvailable { get; private set; }

    public static LeagueWindowProgressReward Create(Transform parent)
    {
        var button = UIKit.PanelButton<ButtonWidget>(parent, "reward");
        button.Object.Add(new Animator { Plan = Hop });
        return button.Object.Add(new LeagueWindowProgressReward
        {
            ClaimRewardButton = button,
            GlowBack = UIKit.Decor(button.Transform, "outline").Tinted(Theme.OwnVehicle).Filling(-2f).Object,
            AnimationController = button.Object.Add(new IdleAnimationController { Interval = new Range<float>(1f, 2f) }),
            RewardCards = [LeagueRewardCardItem.Create(button.Transform), LeagueRewardCardBattleMode.Create(button.Transform)],
        });
    }

    /// <summary>Shows the reward's state. A reward that has been shown as claimed never changes again.</summary>
    public void SetReward(LeagueRewardConfig rewardConfig)
    {
        // Also keeps the darkening below from being applied twice: each pass leaves 0.6 of a
        // colour, so a second would leave 0.36.
        if (IsClaimed)
            return;

        _leagueRewardConfig = rewardConfig;
        var state = rewardConfig.GetState(LobbyData.User.TotalTrophies.Value);
        (IsClaimed, IsAvailable) = (state == LeagueRewardState.Claimed, state == LeagueRewardState.Available);
        // The hop writes the same scale that is set next, so it is stopped first. ActiveAnimation
        // has to be called again to resume it.
        AnimationController.Activate(false);
        Transform.LocalScale = Vector3.One * (IsClaimed ? ClaimedScale : 1f);
        GlowBack.SetActive(IsAvailable);
        // The cards read IsClaimed and IsAvailable from this object, so both must be set by now.
        // One card accepts the reward and is shown; the other refuses and is hidden.
        foreach (var card in RewardCards)
            card.Object.SetActive(card.SetReward(rewardConfig.Reward, this));
        if (!IsClaimed)
            return;

        // Runs after the cards have been switched, so the chosen card is the one that gets
        // darkened.
        foreach (var graphic in Object.AllInChildren<Graphic>())
            graphic.Color = Color.Lerp(graphic.Color, Color.Black, 0.4f);
    }

    public void ActiveAnimation() => AnimationController.Activate(true);

    public void OnButtonClaim()
    {
        // Stops clicks on locked or claimed rewards, and clicks that come before SetReward has
        // supplied a config.
        if (!IsAvailable || _leagueRewardConfig is not { Identifier: var identifier })
            return;

        // Reward 4 needs 1, 2 and 3 claimed. Reward 1 gives an empty range, which passes. Math.Max
        // keeps the count from going negative, which would make Range throw.
        if (Enumerable.Range(1, Math.Max(0, identifier - 1)).All(LobbyData.User.ClaimedRewards.Contains))
            new ClaimLeagueRewardTask(identifier).SendAsync(ObjectLifetime.Of(this)).Forget();
    }

    protected override void OnCreated() => ClaimRewardButton.Clicked += OnButtonClaim;
}
