using System.Reflection;
using Grimtread.Apps;
using Grimtread.Client.App;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Desktop;
using Grimtread.Desktop.Servers;
using Grimtread.Model;
using Vek.Core.Logging;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Storage;

const int logFileHours = 24;

SafeConsole.Install();
try
{
    using var ending = new ProgramEnd(); // not outside, or no signal could end the game while it shows a failure
    SystemLibraries.Require();
    UserFolder.Root = HomeFolder.Path;
    Log.SetLogFile(Path.Combine(HomeFolder.Path, "logs", "client.txt"), logFileHours);
    StoredSettings.Refresh(); // unreadable settings end the start before any server or window exists
    var environment = EnvironmentChoice.Read();
    using var servers = new LocalServers(environment);
    HomeFolder.Enter();

    using var icon = Assembly.GetExecutingAssembly().GetManifestResourceStream("icon");
    using var host = new WindowedHost(new WindowOptions { Title = "Grim Tread", Icon = icon, IsPlaceKept = true });
    servers.Start();
    var launchLink = args.FirstOrDefault();
    Func<Task>? getServerStart = servers.AreUsed ? () => servers.Ready : null;
    ClientBootstrap.Start(new ClientOptions { Environment = environment, GetServerStart = getServerStart, LaunchLink = launchLink });
    StartupLog.Install(host);
    CodeWarmUp.Install(host);
    ShaderWarmUp.Install(host);
    ScreenshotSchedule.Install(host, System.Environment.GetEnvironmentVariable("GRIMTREAD_SCREENSHOTS"));
    host.AddSystem(FramePhase.EndOfFrame, () =>
    {
        if (servers.Ready.IsFaulted)
            host.Quit();
    });
    host.Run(ending.Token, isSaving: () => BattleLifecycle.Instance.IsSavingOnClose());
    if (servers.Ready.IsFaulted)
        servers.Ready.GetAwaiter().GetResult();

    return 0;
}
catch (ServerStartException exception)
{
    Log.Error(exception.Message);
    FailureBox.Show(exception.Message);
    return 1;
}
catch (Exception exception)
{
    Log.Settings.IsConsoleWriterEnabled = Log.UseCustomLog = false; // the file gets the stack trace, the console the reason
    Log.Error(exception);
    Console.Error.WriteLine(exception.Message);
    FailureBox.Show(exception.Message);
    return 1;
}
