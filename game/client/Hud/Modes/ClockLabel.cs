using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Modes;

/// <summary>Shows a time as mm:ss. Minutes and seconds have a label each, so that the colon stays in place.</summary>
public sealed class ClockLabel : Component
{
    public required Text Minutes;
    public required Text Seconds;

    private long _shown = -1;

    public void Show(long totalSeconds)
    {
        if (totalSeconds == _shown)
            return;

        _shown = totalSeconds;
        Minutes.Value = HudText.TwoDigits(totalSeconds / 60);
        Seconds.Value = HudText.TwoDigits(totalSeconds % 60);
    }
}
