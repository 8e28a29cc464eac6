namespace Vek.Core.Registry;

/// <summary>
/// The static state of the process. Each type that holds some registers how it is cleared, so that a test can start a program again.
/// </summary>
public static class ProcessState
{
    private static readonly Lock Registration = new();
    private static readonly List<Action> Resets = [];

    /// <summary>Registers a method that clears state, when that state is first used. Registering it again has no effect.</summary>
    public static void OnReset(Action clear)
    {
        lock (Registration)
        {
            if (!Resets.Contains(clear))
                Resets.Add(clear);
        }
    }

    /// <summary>Clears everything that has been used, the latest first. Threads and components that use it must have stopped.</summary>
    public static void Reset()
    {
        Action[] resets;
        lock (Registration)
            resets = [.. Resets];

        foreach (var clear in Enumerable.Reverse(resets))
            clear();
    }
}
