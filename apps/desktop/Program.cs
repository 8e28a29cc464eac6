using Grimtread.Apps;
using Grimtread.Client.Art.Registries;
using Grimtread.Desktop;
using Vek.Engine.Hosting;

ShippedRegistries.Register();
using var ending = new ProgramEnd();
using var host = new WindowedHost(new WindowOptions { Title = "Grim Tread" });
ScreenshotSchedule.Install(host, Environment.GetEnvironmentVariable("GRIMTREAD_SCREENSHOTS"));
host.Run(ending.Token);
return 0;
