using Grimtread.Client.Session.Scenes;
using Vek.Core.Logging;
using Vek.Engine.Hosting;

namespace Grimtread.Desktop;

/// <summary>Logs the first frame of the loading screen and the first frame of the lobby. The start benchmark waits for these lines.</summary>
internal static class StartupLog
{
    public static void Install(WindowedHost host)
    {
        LogFirstFrame(host, SceneName.LoadingScene, "start :: loading screen shown");
        LogFirstFrame(host, SceneName.LobbyScene, "start :: lobby shown");
    }

    private static void LogFirstFrame(WindowedHost host, SceneName scene, string line)
    {
        host.FrameRendered += OnFrameRendered;

        void OnFrameRendered()
        {
            if (SceneContext.Instance?.ActiveSceneName != scene)
                return;

            host.FrameRendered -= OnFrameRendered;
            Log.Info(line);
        }
    }
}
