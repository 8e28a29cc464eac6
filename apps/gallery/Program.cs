/*
 * Finds the gallery's concrete scenes by reflection and opens the one named by the first argument,
 * either live in a window or on a stepped clock that saves screenshots. With no name it lists the
 * scenes and exits with 0; an unknown name gives the same list and 2. For screenshots, the
 * settings and the clock are replaced before the scene opens, and StepFrame then moves the loop's
 * time, the clock and the host by the same amount.
 */
using System.Globalization;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Logging;
using Vek.Core.Time;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Scenes;
using Grimtread.Gallery;

SafeConsole.Install();

// NAME                       opens the scene in a window; --size 1920x1080 chooses its size
// NAME --screenshot FILE     saves a screenshot and exits; --at SECONDS chooses the moment, --at 1,2.5 writes FILE.0.png, FILE.1.png
var scenes = typeof(GalleryScene).Assembly.GetTypes()
    .Where(type => type.IsSubclassOf(typeof(GalleryScene)) && !type.IsAbstract)
    .Select(type => (GalleryScene)Activator.CreateInstance(type)!)
    .OrderBy(scene => scene.Name, StringComparer.Ordinal)
    .ToArray();

var chosen = args.Length == 0 ? null : Array.Find(scenes, scene => scene.Name == args[0]);
if (chosen == null)
{
    foreach (var scene in scenes)
        Console.WriteLine($"{scene.Name,-14} {scene.Summary}");

    return args.Length == 0 ? 0 : 2;
}

var screenshotPath = Option("--screenshot");
var size = Array.ConvertAll((Option("--size") ?? "1280x720").Split('x'), int.Parse);
using var host = new WindowedHost(new WindowOptions { Title = chosen.Name, Width = size[0], Height = size[1] });
// Words up to the first -- option belong to the scene: range Arty01 2 --at 3 passes Arty01 and 2.
string[] arguments = [.. args.Skip(1).TakeWhile(word => !word.StartsWith("--", StringComparison.Ordinal))];
if (screenshotPath == null)
{
    chosen.Open(arguments);
    host.Run();
    return 0;
}

RenderSettings.AdaptsToMachine = false;
EngineScenes.BlocksWhilePreparing = true;
// A fixed time step per frame gives the same screenshot on every machine, however slow it is.
host.FrameCap = 0;
const float frame = 1f / 60f;
var clock = new FakeTimeProvider(DateTimeOffset.UnixEpoch.AddYears(55));
Clock.Replace(clock);
chosen.Open(arguments);
float[] moments = Option("--at") is { } at
    ? [.. at.Split(',').Select(text => float.Parse(text, CultureInfo.InvariantCulture))]
    : [chosen.ScreenshotSeconds];
var time = 0f;
for (var i = 0; i < moments.Length; i++)
{
    // Time only grows, so a moment earlier than the one before it is shot one frame after that
    // one.
    while (time < moments[i])
    {
        // Draws only the last few frames before a shot: for moment 1, rendering is skipped until
        // time reaches about 0.917.
        host.SkipsRendering = time < moments[i] - 5 * frame;
        StepFrame();
    }

    host.SaveScreenshot(Path.GetFullPath(moments.Length == 1 ? screenshotPath : Path.ChangeExtension(screenshotPath, $"{i}.png")));
    StepFrame();
}

host.Quit();
return 0;

void StepFrame()
{
    time += frame;
    clock.Advance(TimeSpan.FromSeconds(frame));
    host.StepOnce(frame);
}

string? Option(string name)
{
    var index = Array.IndexOf(args, name);
    return index >= 0 && index + 1 < args.Length ? args[index + 1] : null;
}
