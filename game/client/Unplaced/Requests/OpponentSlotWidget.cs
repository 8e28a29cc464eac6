/*
 * Shows a seat in its waiting state, with the loading content visible, the info content hidden and
 * the circle turning. Both enabling the widget and Reset go through ShowLoading, but only Reset
 * clears the player's name.
 */
using Vek.Core.Geometry;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Requests;

/// <summary>A player's seat in a forming group. It starts out empty, with a spinning circle.</summary>
public sealed class OpponentSlotWidget : Component
{
    private const float TurnsPerSecond = -1f;

    public required Text PlayerName { get; init; }

    public required SceneObject LoadingContent { get; init; }

    public required SceneObject InfoContent { get; init; }

    public required Transform Circle { get; init; }

    public void Reset()
    {
        ShowLoading();
        PlayerName.Value = "";
    }

    protected override void OnEnabled() => ShowLoading();

    /// <summary>
    /// The angle is set outright in each frame and not added up, so a cycle value of 0.25 gives 90
    /// degrees whatever came before.
    /// </summary>
    protected override void OnUpdate() => Circle.LocalEulerAngles = new Vector3(0f, 0f, 360f * FrameTime.Cycle(TurnsPerSecond));

    private void ShowLoading()
    {
        LoadingContent.SetActive(true);
        InfoContent.SetActive(false);
    }
}
