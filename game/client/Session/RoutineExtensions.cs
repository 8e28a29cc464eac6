using System.Collections;

namespace Grimtread.Client.Session;

internal static class RoutineExtensions
{
    /// <summary>Ends the routine at its first exception and passes that to the handler, which can release a waiting player.</summary>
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
