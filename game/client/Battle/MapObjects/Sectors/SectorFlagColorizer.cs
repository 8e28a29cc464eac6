/*
 * Keeps at most one of three flag objects active. It begins neutral, then follows capture events
 * through the base class or direct calls to the setters, and each of these paths ends in ShowOnly.
 */
using Grimtread.Client.Battle.Events;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.MapObjects.Sectors;

/// <summary>Shows the flag of the sector's holder.</summary>
public sealed class SectorFlagColorizer : SectoredItemBehaviour
{
    public SceneObject ObjectEnemy = null!;
    public SceneObject ObjectNeutral = null!;
    public SceneObject ObjectAlly = null!;

    public void SetNeutral() => ShowOnly(ObjectNeutral);

    public void SetAlly() => ShowOnly(ObjectAlly);

    public void SetEnemy() => ShowOnly(ObjectEnemy);

    /// <summary>
    /// Null matches none of the flags, so all three are hidden.
    /// </summary>
    public void Reset() => ShowOnly(null);

    protected override void OnCreated() => SetNeutral();

    /// <summary>
    /// The status alone decides; an unknown one throws instead of leaving an outdated flag in view.
    /// </summary>
    protected override void OnCaptureStatusChanged(CaptureStatusType captureStatus, byte teamIndex) => ShowOnly(captureStatus switch
    {
        CaptureStatusType.Neutral => ObjectNeutral,
        CaptureStatusType.Ally => ObjectAlly,
        CaptureStatusType.Enemy => ObjectEnemy,
        _ => throw new ArgumentOutOfRangeException(nameof(captureStatus), captureStatus, null),
    });

    private void ShowOnly(SceneObject? flag)
    {
        // All three are set on each call, so the flag shown before need not be remembered.
        ObjectEnemy.SetActive(flag == ObjectEnemy);
        ObjectNeutral.SetActive(flag == ObjectNeutral);
        ObjectAlly.SetActive(flag == ObjectAlly);
    }
}
