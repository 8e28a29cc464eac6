/*
 * Compares the rectangle's distance from the screen centre with its width in each update, and
 * switches the collected canvases only when the result changes.
 */
using Grimtread.Client.UI.Layout;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>Switches the canvases below its rectangle off while it is far outside the screen.</summary>
public sealed class LeagueWindowLeagueDisabler : Component
{
    private List<Canvas> _canvases = [];
    private bool _isActive = true;

    /// <summary>
    /// Until this runs the list is empty and nothing is switched. Canvases added afterwards are
    /// missed unless it is called again.
    /// </summary>
    public void Init() => _canvases = Object.AllInChildren<Canvas>(includeInactive: true);

    protected override void OnUpdate()
    {
        // A rectangle 900 wide stays active up to a distance of 1200.
        var isActive = ScreenMath.GetDistanceToCenterX(Transform) <= ((RectTransform)Transform).Width * 4f / 3f;
        if (isActive == _isActive)
            return;

        _isActive = isActive;
        foreach (var canvas in _canvases)
            canvas.IsEnabled = isActive;
    }
}
