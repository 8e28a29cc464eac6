using Vek.Core.Logging;

namespace Vek.Network.Web;

internal static class ResultHandler
{
    /// <summary>
    /// Invokes a result handler. If it throws, invokes it again with that exception, so that the request ends in a failure. Never throws,
    /// because no caller could catch it.
    /// </summary>
    public static void Invoke(Action<string?, Exception?> resultHandler, string? text, Exception? error)
    {
        try
        {
            resultHandler(text, error);
        }
        catch (Exception exception)
        {
            Report(exception);
            try
            {
                resultHandler(null, exception);
            }
            catch (Exception second)
            {
                Report(second);
            }
        }
    }

    private static void Report(Exception exception)
    {
        Log.Info("Web client exception, type = " + exception.GetType().Name);
        Log.Error(exception);
    }
}
