using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Scenes;
using Vek.Cloud.Client.Players;
using Vek.Core.Logging;
using Vek.Engine.Hosting;

namespace Grimtread.Desktop;

/// <summary>Logs the first frames of the loading screen and of the lobby. The start benchmark and the tests wait for these lines.</summary>
internal static class StartupLog
{
    public static void Install(WindowedHost host)
    {
        LogFirstFrame(host, SceneName.LoadingScene, static () => "start :: loading screen shown");
        LogFirstFrame(host, SceneName.LobbyScene, static () =>
            $"start :: lobby shown, name = {Hero.Instance.Player.Name}, trophies = {LocalProfile.Instance.User.TrophyRoad.Value}");
    }

    private static void LogFirstFrame(WindowedHost host, SceneName scene, Func<string> getLine)
    {
        host.FrameRendered += OnFrameRendered;

        void OnFrameRendered()
        {
            if (SceneContext.Instance?.ActiveSceneName != scene)
                return;

            host.FrameRendered -= OnFrameRendered;
            Log.Info(getLine());
        }
    }
}
