/*
 * Checks how loading treats files that the host offers in newer versions than the installed ones.
 * Each test announces versions through Offer, puts file texts in the player's Hosted table and
 * runs a LoadConfigsTask through Load. Results are read from the config storages, the recorded
 * requests and the log. The storages are static and outlast a load, so the first test resets them
 * to imitate a restart.
 */
using Grimtread.Model.Emojis;
using Grimtread.Model.Loading;
using Grimtread.Model.Rules;
using Vek.Core.Configuration;
using Vek.Testing;
using Task = Vek.Core.Tasks.Task;

namespace Grimtread.Model.Tests.Loading;

public sealed class NewerFilesTests : IDisposable
{
    private const string Emojis = """{"data": {"emojis": [{"id": 1, "name": "hosted"}]}}""";

    private readonly Player _player = new();

    public NewerFilesTests() => _player.InstallGame();

    public void Dispose() => _player.Dispose();

    [Fact]
    public void A_player_does_not_wait_for_a_slow_host_and_has_its_files_at_the_next_start()
    {
        File.Delete(Player.ShippedPath("emoji.json")); // the game can't start without it
        Offer(2);
        _player.Hosted["0/emoji.json"] = Emojis;
        _player.Hosted["0/game.json"] = """{"data": {"chat": {"messages_count": 10}}}""";
        // Each response takes five simulated seconds, so the task ends before game.json is even
        // requested. emoji.json comes first because no shipped copy can replace it.
        _player.ResponseTime = TimeSpan.FromSeconds(5);

        Load(new DownloadTime(5_000));

        Assert.Equal(["0/version.json", "0/emoji.json"], _player.Requests);
        Assert.Equal("hosted", Application.Get<EmojiConfigStorage>().GetConfig(1)!.Name);
        var shipped = Application.Get<GameConfigStorage>().GetConfig()!;
        Assert.NotEqual(10, shipped.Chat.MessagesCount);

        // game.json arrives after the task has completed. It must be saved without replacing the
        // model in memory.
        _player.RunUntil(() => File.Exists(Player.SavedPath("game.json")));
        Assert.Same(shipped, GameConfigStorage.ConfigModel); // a battle may have begun with it

        _player.Requests.Clear();
        ConfigStorageCollection.Instance.Reset();
        GlobalConfig.ConfigEntityCollection.Reset();
        Load(new DownloadTime(5_000));

        Assert.Equal(10, Application.Get<GameConfigStorage>().GetConfig()!.Chat.MessagesCount);
        // Both saved copies already have version 2, so only the version list is requested.
        Assert.Equal(["0/version.json"], _player.Requests);
    }

    [Fact]
    public void A_file_that_the_host_lists_but_lacks_is_logged_once_for_each_version()
    {
        using var log = new LogCapture();
        // Each version loads twice and the repeat must add no warning, so four loads give two.
        foreach (var version in (int[])[2, 2, 3, 3])
        {
            Offer(version);
            _player.Hosted["0/game.json"] = """{"data": {}}""";
            Load();
        }

        var warnings = log.Lines.Where(line => line.StartsWith("[Warning] ")).ToList();
        Assert.Equal(2, warnings.Count);
        Assert.All(warnings, line => Assert.Matches("name = emoji download failed, url = .*/0/emoji.json, error = .*404", line));
    }

    private void Offer(int version) => _player.Hosted["0/version.json"] =
        $$"""{"data": {"game.json": {"version": {{version}} }, "emoji.json": {"version": {{version}} } } }""";

    private void Load(DownloadTime? downloadTime = null)
    {
        var task = new LoadConfigsTask(Environment.Beta, ConfigStorageCollection.Instance, onlyLocal: false, downloadTime);
        Assert.Equal(Task.State.Completed, _player.Run(task));
    }
}
