using System.Collections;

namespace Grimtread.Client.Session;

internal static class RoutineExtensions
{
    /// <summary>Wraps the coroutine so that its first exception ends it and is passed to the handler.</summary>
    public static IEnumerator Catch(this IEnumerator routine, Action<Exception> handler)
    {
        while (Step())
            yield return routine.Current;

        bool Step()
        {
            try
            {
                return routine.MoveNext();
            }
            catch (Exception exception)
            {
                handler(exception);
                return false;
            }
        }
    }
}
