/*
 * Pins down small text conversions whose exact results other programs or stored data rely on:
 * roman numerals, hashes, percentages, language codes and connection addresses. Each test calls a
 * function and compares the result, with no state in between.
 */
using Vek.Core.Settings;
using Vek.Core.Texts;

namespace Vek.Core.Tests.Texts;

public sealed class TextTests
{
    /// <summary>
    /// 1994 splits into M, CM, XC and IV. 3999 is the largest number allowed, and 0 gives an empty
    /// text instead of an error.
    /// </summary>
    [Theory]
    [InlineData(1994, "MCMXCIV")]
    [InlineData(3999, "MMMCMXCIX")]
    [InlineData(0, "")]
    public void Ranks_are_shown_as_roman_numerals(int number, string expected) => Assert.Equal(expected, number.ToRomanString());

    [Fact]
    public void Texts_are_what_peers_and_files_expect()
    {
        Assert.Equal("insert value between 1 and 3999", Assert.Throws<ArgumentException>(() => 4000.ToRomanString()).Message);
        Assert.Equal("900150983CD24FB0D6963F7D28E17F72", Tools.MD5("abc"));
        // A letter outside ASCII hashes like a question mark. Encoding the text as UTF-8 instead
        // would change such hashes.
        Assert.Equal(Tools.MD5("?"), Tools.MD5("ж"));
        // Zero is shown without a percent sign.
        Assert.Equal(("0", "12.5%"), (0f.ToPercentsString(), 0.125f.ToPercentsString()));
        // Unknown and undefined values fall back to "en".
        Assert.Equal(("en", "ua", "vi", "en"), (
            LanguageCode.Get(LanguageType.Unknown), LanguageCode.Get(LanguageType.Ukrainian), LanguageCode.Get(LanguageType.Vietnamese),
            LanguageCode.Get((LanguageType)99)));
        Assert.True("0123".IsDigitsOnly());
        Assert.False("١".IsDigitsOnly()); // a Unicode digit, but not ASCII
        Assert.Equal([typeof(ArgumentNullException), typeof(ArgumentException), typeof(SystemException), typeof(Exception)],
            typeof(ArgumentNullException).GetHierarchy(true));
    }

    /// <summary>
    /// The comparison is case-sensitive: "TCP" isn't recognised and yields udp.
    /// </summary>
    [Theory]
    [InlineData("tcp", "tcp://10.0.0.1:5055")]
    [InlineData("TCP", "udp://10.0.0.1:5055")]
    public void The_protocol_is_read_from_an_address(string protocol, string expected) =>
        Assert.Equal(expected, new ConnectionConfig("10.0.0.1", 5055, protocol).ToString());
}
