using Vek.Core.Logging;

namespace Vek.Engine.Hosting;

/// <summary>Tells the listeners of an event, each for itself: one that fails is logged and the others still hear it.</summary>
internal static class Listeners
{
    public static void Tell(Action? listeners) => Tell(listeners, static (listener, _) => ((Action)listener)(), 0);

    public static void Tell<T>(Action<T>? listeners, T news) =>
        Tell(listeners, static (listener, news) => ((Action<T>)listener)(news), news);

    private static void Tell<T>(Delegate? listeners, Action<Delegate, T> call, T news)
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
        {
            try
            {
                call(listener, news);
            }
            catch (Exception failure)
            {
                Log.Error($"[Engine] {listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed when told: {failure}");
            }
        }
    }
}
