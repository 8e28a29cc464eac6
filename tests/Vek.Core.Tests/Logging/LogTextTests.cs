using Vek.Core.Logging;

namespace Vek.Core.Tests.Logging;

public sealed class LogTextTests
{
    [Theory]
    [InlineData("Ильяс", "Ильяс")]
    [InlineData("a\n[Error]", @"a\u000a[Error]")]
    [InlineData("0123456789abc", "0123456789... (13 characters)")]
    public void A_peers_text_stays_on_one_short_line(string text, string logged) => Assert.Equal(logged, LogText.Escape(text, 10));
}
