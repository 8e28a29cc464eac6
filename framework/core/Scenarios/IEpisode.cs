using System.Collections;

namespace Vek.Core.Scenarios;

/// <summary>One step of a scenario; it may take many frames and reports its outcome once.</summary>
public interface IEpisode
{
    event Action<IArgument?>? OnComplete;

    event Action? OnFail;

    /// <summary>
    /// The body, to be run as a resumable routine. After reporting its outcome it yields or ends and does no further work.
    /// </summary>
    IEnumerator Start(IArgument? a, Enum state);
}
