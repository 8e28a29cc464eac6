using System.Buffers.Binary;
using System.Diagnostics;

namespace EndToEnd.Tests;

public sealed class DesktopProgramTests
{
    [Fact]
    public async Task The_game_opens_its_window_and_closes_cleanly_on_ctrl_c()
    {
        var folder = Directory.CreateTempSubdirectory("grimtread-test-");
        var start = new ProcessStartInfo("dotnet", Path.Combine(AppContext.BaseDirectory, "grimtread.dll"))
        {
            WorkingDirectory = folder.FullName,
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        };
        start.Environment["GRIMTREAD_SCREENSHOTS"] = "0.5";
        using var game = Process.Start(start)!;
        var output = Task.WhenAll(game.StandardOutput.ReadToEndAsync(), game.StandardError.ReadToEndAsync());
        try
        {
            var picture = Path.Combine(folder.FullName, "grimtread-0.5s.png");
            await Until(() => game.HasExited || (File.Exists(picture) && new FileInfo(picture).Length > 0));
            Assert.False(game.HasExited, "the game ended by itself");
            Process.Start("kill", ["-INT", game.Id.ToString()]).WaitForExit();
            await Until(() => game.HasExited);

            Assert.Equal(0, game.ExitCode);
            Assert.DoesNotContain("[Error]", string.Concat(await output));
            Assert.Equal((1280, 720), SizeOfPng(picture));
        }
        finally
        {
            if (!game.HasExited)
                game.Kill();

            folder.Delete(recursive: true);
        }
    }

    private static async Task Until(Func<bool> isSo)
    {
        var waited = Stopwatch.StartNew();
        while (!isSo())
        {
            Assert.True(waited.Elapsed < TimeSpan.FromSeconds(60), "nothing happened for a minute");
            await Task.Delay(20);
        }
    }

    private static (int Width, int Height) SizeOfPng(string path)
    {
        var header = File.ReadAllBytes(path).AsSpan(16, 8);
        return (BinaryPrimitives.ReadInt32BigEndian(header), BinaryPrimitives.ReadInt32BigEndian(header[4..]));
    }
}
