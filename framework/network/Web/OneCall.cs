namespace Vek.Network.Web;

/// <summary>
/// A web client calls its handler again when the handler throws. What the handler passes on to goes through here, so that an error of its
/// own does not bring it a second answer.
/// </summary>
internal static class OneCall
{
    public static Action<T> To<T>(Action<T>? callback) => argument => Interlocked.Exchange(ref callback, null)?.Invoke(argument);

    public static Action<T1, T2> To<T1, T2>(Action<T1, T2>? callback) =>
        (first, second) => Interlocked.Exchange(ref callback, null)?.Invoke(first, second);
}
