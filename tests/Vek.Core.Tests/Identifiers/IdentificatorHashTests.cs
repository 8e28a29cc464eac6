using Vek.Core.Identifiers;

namespace Vek.Core.Tests.Identifiers;

public sealed class IdentificatorHashTests
{
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(123_456)]
    [InlineData((1 << 29) - 1)]
    [InlineData(1 << 29)]
    [InlineData((1 << 30) - 1)]
    public void A_code_leads_back_to_its_player_however_it_is_typed(int id)
    {
        var code = IdentificatorHash.Encode(id);

        Assert.True(IdentificatorHash.IsValid(code.ToLowerInvariant()));
        Assert.Equal(id, IdentificatorHash.Decode(code.ToLowerInvariant()));
    }

    // By hand, over the alphabet 7KQ2XNB9HVRT4MWC8J...: player 0 is 2^29, so its symbols are 77777 and 8. The first
    // stays, and its code, 55, puts the last of the others in front.
    [Fact]
    public void Codes_stay_the_same_from_one_version_to_the_next() => Assert.Equal("787777", IdentificatorHash.Encode(0));

    [Theory]
    [InlineData(null)]
    [InlineData("78777")]
    [InlineData("7877777")]
    [InlineData("78777!")]
    [InlineData("78777I")]
    public void Invalid_codes_are_rejected(string? text) => Assert.False(IdentificatorHash.IsValid(text));
}
