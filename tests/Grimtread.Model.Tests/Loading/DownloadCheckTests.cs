using Grimtread.Model.Loading;
using Vek.Core.Configuration;
using Vek.Core.Content;

namespace Grimtread.Model.Tests.Loading;

public sealed class DownloadCheckTests
{
    private readonly Dictionary<string, IConfigStorage> _storages =
        GlobalConfig.GetConfigNotSingletoneBindings(Environment.Development, UserCategory.A)
            .ToDictionary(binding => binding.Key.File, binding => binding.Value);

    [Theory]
    [InlineData("vehicle.json", """{"data": {}}""", "no entries")]
    [InlineData("game.json", """{"data": {"gameplay": null}}""", "data.gameplay")]
    [InlineData("censor.json", """{"data": {"forbidden_words": {"en": ["(unclosed"]}}}""", "(unclosed")]
    public void A_download_that_would_break_the_game_is_refused(string file, string text, string reason) =>
        Assert.Contains(reason, _storages[file].FindFault(text));

    [Fact]
    public void The_shipped_files_would_pass_as_downloads() => Assert.All(
        _storages, file => Assert.Null(file.Value.FindFault(File.ReadAllText(ContentFiles.PathOf("Configs/0", file.Key)))));
}
