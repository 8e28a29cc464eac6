/*
 * Checks on each update whether the container has drifted from Target, and does nothing while
 * there is no target. Setting IsRewardShowed changes nothing on screen until Activate applies it.
 */
using Grimtread.Client.UI.Layout;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>Keeps a reward's card centred on its dot.</summary>
public sealed class LobbyLeagueRewardWidget : Component
{
    public required RectTransform Container { get; init; }

    public RectTransform? Target { get; set; }

    public bool IsRewardShowed { get; set; }

    public void Activate() => Object.SetActive(IsRewardShowed);

    protected override void OnUpdate()
    {
        if (Target.Exists() && Container.Position != Target.Position)
            Container.AlighnWithCenterOf(Target);
    }
}
