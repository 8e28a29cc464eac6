using Vek.Core.Logging;

namespace Vek.Network.Web;

internal static class ResultHandler
{
    /// <summary>
    /// Hands a result over. A handler that throws is called once more with its own exception, so that a request always ends with a
    /// failure when its result could not be handled. Never throws itself: it runs where nobody could catch.
    /// </summary>
    public static void Invoke(Action<string?, Exception?> resultHandler, string? text, Exception? failure)
    {
        try
        {
            resultHandler(text, failure);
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
