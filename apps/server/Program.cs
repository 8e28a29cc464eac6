using Grimtread.Apps;
using Grimtread.ServerApp;
using Vek.Core.Logging;
using Vek.Simulation.Servers;

if (Options.Parse(args) is not { } options)
    return 2;

using var ending = new ProgramEnd();
try
{
    SettingsFile.Apply(options);
    var version = typeof(Options).Assembly.GetName().Version!.Build;
    ApplicationWrapper.StartApplication(options.ServerType, null, options.Environment, version);
}
catch (Exception failure)
{
    Log.Error(failure);
    return 1;
}

ending.Token.WaitHandle.WaitOne();
ApplicationWrapper.StopAllApplications();
return 0;
