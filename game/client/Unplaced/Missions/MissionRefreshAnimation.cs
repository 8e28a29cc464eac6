using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Missions;

/// <summary>Fades a page of missions out and in again, and calls back at the moment when it is invisible.</summary>
public sealed class MissionRefreshAnimation : Component
{
    private const string RefreshState = "mission_refresh";

    private static readonly AnimatorGraph Graph = new AnimatorGraph()
        .State("rest", 0f)
        .State(RefreshState, 0.6f, static (animator, t) => animator.Get<CanvasGroup>()!.Alpha = MathF.Abs(1f - 2f * t), next: "rest")
        .Event(0.3f, static animator => animator.Get<MissionRefreshAnimation>()!.OnRefresh());

    public required Animator Animator { get; init; }

    public Action? OnMissionsRefresh { get; set; }

    public static MissionRefreshAnimation AddTo(SceneObject page)
    {
        page.Add(new CanvasGroup());
        return page.Add(new MissionRefreshAnimation { Animator = page.Add(new Animator { Plan = Graph }) });
    }

    public void Play() => Animator.Play(RefreshState);

    public void OnRefresh() => OnMissionsRefresh?.Invoke();
}
