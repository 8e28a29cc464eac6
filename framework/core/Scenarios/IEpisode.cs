using System.Collections;

namespace Vek.Core.Scenarios;

/// <summary>One step of a scenario. It may span many frames and reports its result once.</summary>
public interface IEpisode
{
    event Action<IArgument?>? OnComplete;

    event Action? OnFail;

    /// <summary>The episode's coroutine. After reporting its result it must yield or end without doing further work.</summary>
    IEnumerator Start(IArgument? a, Enum state);
}
