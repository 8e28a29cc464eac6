using Grimtread.Client.Battle.Modes;
using Grimtread.Model.Battle.ControlPoints;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;

namespace Grimtread.Client.Hud.Minimap;

/// <summary>Base of the HUD elements that show who holds a sector and blink while it is being captured.</summary>
public abstract class SectorDisplay : Component
{
    private const float BlinkSeconds = 0.3f;
    private const float PauseSeconds = 0.1f;

    /// <summary>The id of the sector at this element's position on the unflipped map.</summary>
    public int Place;

    private ControlPoint? _point;
    private float _blinkTime;

    /// <summary>The battle's control points, or null before the battle is known.</summary>
    public ControlPointsRegistry? Registry { get; set; }

    public int SectorId => MapFlip.SectorAt(Place);

    protected override void OnUpdate()
    {
        _point ??= Registry?.GetPoint(SectorId);
        if (_point == null)
            return;

        // A blink that has begun runs to its end.
        if (_point.IsConquest || _blinkTime > 0f)
            _blinkTime += FrameTime.Delta;

        if (_blinkTime >= 2f * BlinkSeconds + PauseSeconds)
            _blinkTime = 0f;

        var team = _point is { OwnerTeamIndex: ControlPoint.Nobody, IsConquest: true } ? _point.CapturingTeamIndex : _point.OwnerTeamIndex;
        Draw(team, Math.Min(_blinkTime / BlinkSeconds, 2f));
    }

    /// <param name="team">The owner, or else the team that is capturing the sector, or <see cref="ControlPoint.Nobody"/>.</param>
    /// <param name="blink">0 at rest; runs to 1 in the first half of a blink and on to 2 in the second.</param>
    protected abstract void Draw(byte team, float blink);
}
