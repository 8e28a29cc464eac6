/*
 * Passes sample data through serialization and back for network messages, records and universal
 * values. The theories run each type twice, with isHighest false and true, which Samples uses when
 * it fills the fields. Messages go through NetworkOperationFactory in Frame, records through their
 * object form, and universal values are compared as JSON. The constructor replaces the clock and
 * registers the parameters before each test; Dispose resets the clock.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Championships;
using Grimtread.Model.Equipment;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Messages;
using Grimtread.Model.Missions;
using Grimtread.Model.Popups;
using Grimtread.Model.Rewards;
using Grimtread.Model.Social;
using Grimtread.Model.Vehicles;
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Json;
using Vek.Core.Time;
using Vek.Network;
using Vek.Network.GameServer;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace Grimtread.Model.Tests.Messages;

public sealed class MessagesTests : IDisposable
{
    /// <summary>
    /// The order matters: the element at index i has tag 18 + i, so List&lt;VehicleSlot&gt; has 18
    /// and List&lt;Participant&gt;, at index 15, has 33. An insertion would change the tags
    /// expected after it.
    /// </summary>
    private static readonly Type[] RecordsInUniversalValues =
    [
        typeof(List<VehicleSlot>), typeof(List<GearSlot>), typeof(List<CommanderSlot>), typeof(List<int>), typeof(List<Mission>),
        typeof(BattleOpponent), typeof(PendingOpponent),
        typeof(DayStreakPopupData), typeof(ShopOfferPopupData), typeof(SocialPopupShowData),
        typeof(ChampionshipEndPopupShowData), typeof(RateGamePopupShowData), typeof(NewLeaguePopupData),
        typeof(PartyMessage), typeof(List<Reward>), typeof(List<Participant>),
    ];

    /// <summary>
    /// xUnit creates an instance for each case, so this runs every time. The fake clock stands
    /// still unless it is advanced, so time can't differ between two serializations.
    /// </summary>
    public MessagesTests()
    {
        Clock.Replace(new FakeTimeProvider());
        ParamRegistrator.Register();
        NetworkOperationFactory.Init(typeof(ParamRegistrator).Assembly);
    }

    /// <summary>All but the party's messages, whose payload is relayed as bytes and read by another kind of parameter.</summary>
    public static TheoryData<Type, bool> Messages { get; } =
        AtBothEnds(Samples.TypesOf<NetworkMessage>().Except([typeof(PartyMessageRequest), typeof(PartyMessageEvent)]));

    /// <summary>
    /// Takes only types that derive directly from a generic base, because the test needs their
    /// object form through IObjectParam.
    /// </summary>
    public static TheoryData<Type, bool> Records { get; } =
        AtBothEnds(Samples.TypesOf<ParamsCollection>().Where(type => type.BaseType!.IsGenericType && type != typeof(PartyMessageParam)));

    public void Dispose() => Clock.Reset();

    [Theory]
    [MemberData(nameof(Messages))]
    public void Every_message_round_trips(Type type, bool isHighest)
    {
        using var log = new LogCapture();
        var sent = Frame(new Samples(isHighest).Fill((NetworkMessage)Activator.CreateInstance(type)!));
        var received = NetworkOperationFactory.Deserialize(Wire.Reader(sent));

        // Comes before the second Frame, which needs a message, whereas Deserialize can return
        // null.
        Assert.IsType(type, received);
        Assert.Equal(sent, Frame(received));
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void No_message_has_the_code_of_another() =>
        MessageCodes.AssertUnique(typeof(Vek.Cloud.Messages.AuthRequest), typeof(GameInfoEvent), typeof(ParamRegistrator));

    /// <summary>Deserializing and reserializing a record gives the same data: no field is lost or swapped.</summary>
    [Theory]
    [MemberData(nameof(Records))]
    public void Every_record_round_trips_all_its_fields(Type type, bool isHighest)
    {
        using var log = new LogCapture();
        var (received, sent) = ((BaseParam)Activator.CreateInstance(type)!, (BaseParam)Activator.CreateInstance(type)!);
        // Despite its name, received is filled directly. Its Value builds the record object, from
        // which sent is then filled, so a field lost in either direction changes the bytes of
        // sent.
        new Samples(isHighest).Fill(received);
        ((IObjectParam)sent).Value = ((IObjectParam)received).Value;

        Assert.Equal(received.Bytes(), sent.Bytes());
        Assert.Empty(log.Errors);
    }

    [Fact]
    public void Values_of_any_type_have_their_tags()
    {
        // The constructor has already registered the types; a repeated call must leave the tags as
        // they are.
        ParamRegistrator.Register();
        for (var i = 0; i < RecordsInUniversalValues.Length; i++)
            Assert.Equal(18 + i, UniversalParam.GetParamData(RecordsInUniversalValues[i])!.ParamTypeIndex);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Values_of_any_type_round_trip(bool isHighest)
    {
        foreach (var type in RecordsInUniversalValues.Where(type => type != typeof(PartyMessage)))
        {
            var value = new Samples(isHighest).Object(type);
            var received = new UniversalParam().ReadFrom(new UniversalParam { Value = value }.Bytes());
            // Type names are included, so a value that comes back as another type fails even if
            // its fields are equal.
            Assert.Equal(value.ToJsonString(writeTypes: true), received.Value.ToJsonString(writeTypes: true));
        }
    }

    private static TheoryData<Type, bool> AtBothEnds(IEnumerable<Type> types)
    {
        var cases = new TheoryData<Type, bool>();
        foreach (var type in types)
        {
            cases.Add(type, false);
            cases.Add(type, true);
        }

        return cases;
    }

    private static string Frame(INetworkOperation? operation)
    {
        var writer = new BinaryCacheWriter(NetworkConfig.MessageMaxSize);
        // Serialize reports failure through its result; unchecked, two failed writes could pass as
        // equal texts.
        Assert.True(NetworkOperationFactory.Serialize(writer, operation!));
        return Wire.Text(writer.Written);
    }
}
