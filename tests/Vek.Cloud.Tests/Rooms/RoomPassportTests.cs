using Microsoft.Extensions.Time.Testing;
using Vek.Cloud.Messages;
using Vek.Cloud.Rooms;
using Vek.Core.Collections;
using Vek.Core.Time;
using Vek.Testing;

namespace Vek.Cloud.Tests.Rooms;

public sealed class RoomPassportTests : IDisposable
{
    public RoomPassportTests()
    {
        ParamRegistrator.Register();
        Clock.Replace(new FakeTimeProvider(DateTimeOffset.UnixEpoch.AddMilliseconds(5)));
    }

    public void Dispose() => Clock.Reset();

    [Fact]
    public void A_passport_round_trips_as_text()
    {
        var options = new RoomCreationOptions { Config = new RoomConfig { IsOpen = false, MaxPlayers = 12 } };
        options.Filter["lvl"] = FilterPredicate.Create(FilterOperator.Greater, 3);
        options.Properties["map"] = 7;
        var passport = new RoomPassport("10.0.0.1", 4041, 54_040, "arena", "secret", true, options);
        passport.SetRejoin();

        var text = passport.Serialize();
        var read = RoomPassport.Deserialize(text)!;
        Assert.Equal((passport.Hash, RoomPassport.Type.Rejoin), (read.Hash, read.JoinType));
        Assert.Equal(("10.0.0.1", 54_040, 4041, true), (read.Host, read.PortUdp, read.PortTcp, read.IsOfflineMode));
        Assert.Equal(options.Config.ToString(), read.InitialOptions.Config.ToString());
        Assert.Equal(7, read.InitialOptions.Properties["map"]);
        Assert.True(FilterCompare.IsFit((DataTable)read.InitialOptions.Filter, new DataTable { ["lvl"] = 4 }));

        // Join type, host, the UDP port before the TCP port.
        var bytes = Convert.ToHexString(Convert.FromBase64String(text));
        Assert.StartsWith("01" + "0831302E302E302E31" + "18D3" + "C90F" + "0500000000000000", bytes);
    }

    [Fact]
    public void Passports_of_the_same_room_are_equal()
    {
        var first = Passport("10.0.0.1", "arena");
        Assert.Equal("71A5BA18092B0E3E", first.Hash); // of arena-secret-5
        Assert.True(first == Passport("10.0.0.2", "arena"));
        Assert.True(first != Passport("10.0.0.1", "harbour"));
        Assert.True(first != null);
        Assert.True((RoomPassport?)null == null);
    }

    [Fact]
    public void A_passport_requires_an_address_and_a_time()
    {
        Assert.True(Passport("10.0.0.1", "arena").IsValid);
        Assert.False(Passport("10.0.0.1", "").IsValid);
        Assert.False(Passport("", "arena").IsValid);

        Clock.Replace(new FakeTimeProvider(DateTimeOffset.UnixEpoch));
        Assert.False(Passport("10.0.0.1", "arena").IsValid);

        using var log = new LogCapture();
        Assert.False(new RoomPassportParam().Value.IsValid);
        Assert.Contains("[Error] Can not create room passport from params, case they are not initialized", log.Errors);
    }

    [Fact]
    public void Invalid_passport_text_returns_null_and_is_not_logged()
    {
        using var log = new LogCapture();
        Assert.Null(RoomPassport.Deserialize(""));
        Assert.Null(RoomPassport.Deserialize(null));
        Assert.Empty(log.Errors);

        var text = Passport("10.0.0.1", "arena").Serialize();
        foreach (var broken in new[] { "no Base64!", text[..^4], text + "AAAA" })
        {
            Assert.Null(RoomPassport.Deserialize(broken));
            Assert.DoesNotContain(log.Lines, line => line.Contains(broken));
        }

        Assert.Contains(log.Errors, line => line.StartsWith("[Error] Cannot deserialize room hash = "));
    }

    private static RoomPassport Passport(string host, string room) => new(host, 1, 2, room, "secret", false, RoomCreationOptions.Default());
}
