using Vek.Core.Logging;

namespace Vek.Engine.Hosting;

/// <summary>Raises an event listener by listener: an exception is logged and the remaining listeners still run.</summary>
internal static class Listeners
{
    public static void Raise(Action? listeners) => Raise(listeners, static (listener, _) => ((Action)listener)(), 0);

    public static void Raise<T>(Action<T>? listeners, T argument) =>
        Raise(listeners, static (listener, argument) => ((Action<T>)listener)(argument), argument);

    private static void Raise<T>(Delegate? listeners, Action<Delegate, T> call, T argument)
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
        {
            try
            {
                call(listener, argument);
            }
            catch (Exception exception)
            {
                Log.Error($"[Engine] {listener.Method.DeclaringType?.Name}.{listener.Method.Name} threw: {exception}");
            }
        }
    }
}
