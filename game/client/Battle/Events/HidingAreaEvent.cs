using Grimtread.Client.Battle.Visibility;
using Vek.Core.Events;

namespace Grimtread.Client.Battle.Events;

/// <summary>A forest or a smoke cloud started or stopped hiding characters.</summary>
public sealed class HidingAreaEvent(HidingArea hidingArea, HidingAreaEvent.StatusType status) : Event
{
    public enum StatusType
    {
        Enabled = 0,
        Disabled = 1,
    }

    public HidingArea HidingArea => hidingArea;

    public StatusType Status => status;
}
