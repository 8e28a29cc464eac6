using Grimtread.Apps;
using Grimtread.Client.Registries;
using Grimtread.Desktop;
using Vek.Engine.Hosting;

ShippedRegistries.Register();
using var ending = new ProgramEnd();
using var host = new WindowedHost(new WindowOptions { Title = "Grim Tread" });
PictureTaker.Install(host, Environment.GetEnvironmentVariable("GRIMTREAD_PICTURES"));
host.Run(ending.Token);
return 0;
