/*
 * Carries the step reached in a forced update.
 */
using Vek.Core.Events;

namespace Grimtread.Client.Platform.Analytics;

// SHELL(flow)
public sealed class ForceUpdateEvent(string step) : Event
{
    public string Step { get; } = step;
}
