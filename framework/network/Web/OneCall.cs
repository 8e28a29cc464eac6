namespace Vek.Network.Web;

/// <summary>
/// Wraps a callback so that it runs at most once. Needed because a web client invokes its handler again if the handler throws.
/// </summary>
internal static class OneCall
{
    public static Action<T> To<T>(Action<T>? callback) => argument => Interlocked.Exchange(ref callback, null)?.Invoke(argument);

    public static Action<T1, T2> To<T1, T2>(Action<T1, T2>? callback) =>
        (first, second) => Interlocked.Exchange(ref callback, null)?.Invoke(first, second);
}
