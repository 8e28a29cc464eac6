using Grimtread.Model.Accounts;
using Grimtread.Model.Chat;
using Grimtread.Model.Tests.Content;

namespace Grimtread.Model.Tests.Chat;

public sealed class CensorTests
{
    [Fact]
    public void The_language_filter_runs_before_the_common_filter()
    {
        using var files = new ConfigFiles(ConfigFiles.Load<CensorConfigStorage>(
            """{"forbidden_words": {"common": ["mud+", "\\*fish"], "en": ["dirt(?!y)", "cat"], "de": ["fisch"]}}"""));

        Assert.Equal("*** and dirty ***", CensorSystem.Instance.Process("DIRT and dirty Muddd", "en"));
        Assert.Equal("*****", CensorSystem.Instance.Process("Catfish", "en")); // "***fish" by then
        Assert.Equal("catfish", CensorSystem.Instance.Process("catfish", "pl"));
        Assert.Equal(["mud+", "\\*fish", "dirt(?!y)", "cat", "fisch"], new CensorConfigStorage().GetFullList());
        Assert.Equal(["common", "en", "de"], new CensorConfigStorage().GetLanguages());
    }

    [Theory]
    [InlineData("Attack the left flank, then help me push mid")]
    [InlineData("My grandmother found a therapist in Scunthorpe")]
    [InlineData("Учёба страхует от колебаний, барсуки не ослабляют")]
    [InlineData("Assassin passed the classic peninsula")]
    public void Ordinary_chat_passes_the_filter(string text)
    {
        using var files = new ConfigFiles(ConfigFiles.Load<CensorConfigStorage>("{}"));

        Assert.Equal(text, CensorSystem.Instance.Process(text, "en"));
        Assert.Equal(text, CensorSystem.Instance.Process(text, "ru"));
        Assert.DoesNotContain("***", CensorSystem.Instance.Process(text, "de"));
        Assert.Equal("you ***", CensorSystem.Instance.Process("you b1ttttCH", "de"));
    }

    [Fact]
    public void Ordinary_words_and_names_pass_and_insults_that_resemble_them_do_not()
    {
        string[] names =
        [
            "Yoshitaka77", "Harshit", "Ignazio", "AnnaZimmermann", "xXWankelXx", "ObiWanKenobi", "Thorny", "Chornyi", "Odporny",
            "Tischlampe", "Kurvenkratzer", "Nordkurve", "Kundera", "Pepíček", "MrDanger", "MrDestroyer", "Шабля",
            "SushiTime", "SwanKing", "SandwichSlayer", "ArcWelder", "Jebediah", "Hujer",
        ];
        string[] insults =
        [
            "YoShitHead", "bullshita", "BigNazi", "FakeNazis", "NaziMaster", "SwanWanker", "hothorny", "FoodPorn", "FettiSchlampe",
            "zkurvenec", "kurvy", "kundolez", "starapičo", "mrdat", "vymrdaný", "xXБлятьXx", "СукаБля",
            "JesusShit", "wichser", "zacwel", "zajebane", "hujek",
        ];
        using var content = new ShippedContent();

        Assert.Equal(names, names.Where(PlayerName.IsAllowed));
        Assert.Equal(insults, insults.Where(name => !PlayerName.IsAllowed(name)));
        Assert.Equal("Заздрісні люблять шаблі", CensorSystem.Instance.Process("Заздрісні люблять шаблі", "ua"));
        Assert.Equal("***, ***ь, ви***ок", CensorSystem.Instance.Process("Бля, нублять, виблядок", "ua"));
    }

    [Fact]
    public void The_shipped_patterns_match_the_built_in_ones()
    {
        using var content = new ShippedContent();

        var builtIn = new CensorConfig().ForbiddenWords;
        Assert.All(["common", "en"], language => Assert.Equal(builtIn[language], new CensorConfigStorage().GetPattern(language)));
    }
}
