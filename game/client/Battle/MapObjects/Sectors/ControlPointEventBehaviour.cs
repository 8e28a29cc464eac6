/*
 * Works out which side holds a control point from the local player's view and launches an event
 * only when that side differs from the last one seen. Update has to be called repeatedly, since
 * the point is polled.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Model;
using Grimtread.Model.Battle.ControlPoints;

namespace Grimtread.Client.Battle.MapObjects.Sectors;

/// <summary>Raises <see cref="ControlPointOwnerChangedEvent"/> when a point changes sides as seen by the local player.</summary>
public sealed class ControlPointEventBehaviour(ControlPoint point)
{
    /// <summary>
    /// Starts neutral, so a point that nobody holds at first raises no event.
    /// </summary>
    private CaptureStatusType _lastStatus = CaptureStatusType.Neutral;

    public void Update()
    {
        var owner = point.OwnerTeamIndex;
        var status = owner == ControlPoint.Nobody ? CaptureStatusType.Neutral
            : owner == LocalPlayer.Current.TeamIndex ? CaptureStatusType.Ally
            : CaptureStatusType.Enemy;
        // Compares sides, not team indices, so a change from one enemy team to another raises
        // nothing.
        if (status == _lastStatus)
            return;

        _lastStatus = status;
        new ControlPointOwnerChangedEvent(point.SectorId, owner, status).Launch();
    }
}
