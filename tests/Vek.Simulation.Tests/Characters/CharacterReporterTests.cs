/*
 * Checks which fields of a character are put into a network report, and when a report is needed at
 * all. The reporter remembers what it has sent, so the tests depend on the order of calls: most of
 * them first drain the introductory reports and then change the character. A null report means
 * that there is nothing left to send. Reflection over the message shows which fields were set.
 */
using Vek.Core.Geometry;
using Vek.Network.TransmitProtocol;
using Vek.Simulation.Characters;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Tests.Characters;

public sealed class CharacterReporterTests
{
    private readonly Character _character = new(new CharacterConfig { ConfigId = 7 }) { CharacterId = 4, OwnerId = 3, Health = 100 };
    private readonly CharacterReporter _reporter;

    public CharacterReporterTests() => _reporter = new CharacterReporter(_character);

    [Fact]
    public void The_first_report_introduces_the_character_and_is_reliable()
    {
        var info = _reporter.GenerateInfo(onlyChanges: true)!;

        Assert.True(info.NeedReliable);
        Assert.Equal(
            ["CharacterId", "OwnerId", "CharacterConfigId", "Direction", "Health", "HealthMultiplier", "SpeedMultiplier"],
            SetFields(info));
        Assert.Equal((4, 3, 7, 100), (info.CharacterId.Value, info.OwnerId.Value, info.CharacterConfigId.Value, info.Health.Value));
        // The same reporter has just sent its introduction, yet a report that isn't limited to
        // changes still carries all 23 fields.
        Assert.Equal(23, SetFields(_reporter.GenerateInfo(onlyChanges: false)!).Count);
    }

    [Fact]
    public void A_movement_is_resent_a_few_times_and_last_of_all_reliably()
    {
        Settle();
        _character.Position = new Vector2(3, 4);

        // Reports 0 to 2 repeat the position unreliably, and report 3 repeats it reliably, after
        // which the movement needs no further sending.
        for (var i = 0; i < 4; i++)
        {
            var info = _reporter.GenerateInfo(onlyChanges: true)!;
            Assert.Equal(i == 3, info.NeedReliable);
            Assert.Equal(["CharacterId", "Position"], SetFields(info));
            Assert.Equal(new Vector2(3, 4), info.Position.Value);
        }

        Assert.Null(_reporter.GenerateInfo(onlyChanges: true));
    }

    [Fact]
    public void Small_multiplier_changes_are_sent_once_they_add_up()
    {
        Settle();

        _character.SpeedMultiplier = 1.005f;
        Assert.Null(_reporter.GenerateInfo(onlyChanges: true));

        // The unsent 1.005 must not become the new base of comparison, or many small steps could
        // drift without ever being reported.
        _character.SpeedMultiplier = 1.02f;
        Assert.Equal(1.02f, _reporter.GenerateInfo(onlyChanges: true)!.SpeedMultiplier.Value);
    }

    [Fact]
    public void A_report_snapshots_the_user_data()
    {
        Settle();
        _character.UserData[(byte)3] = 1L;
        var info = _reporter.GenerateInfo(onlyChanges: true)!;

        _character.UserData[(byte)3] = 2L; // the message may still be queued for the network thread
        Assert.Equal(1L, info.UserData.Value[(byte)3]);
        // The table is changed in place, so the change shows only if the reporter compares it with
        // a copy of its own. Unlike a movement, it is sent once.
        Assert.Equal(2L, _reporter.GenerateInfo(onlyChanges: true)!.UserData.Value[(byte)3]);
        Assert.Null(_reporter.GenerateInfo(onlyChanges: true));
    }

    [Fact]
    public void A_long_lag_is_clamped_to_its_field()
    {
        _character.Lag = 70_000;

        // 70,000 - 65,536 = 4,464: the field keeps the low sixteen bits of the lag.
        Assert.Equal(4464, _reporter.GenerateInfo(onlyChanges: true)!.Lag.Value);
    }

    private static List<string> SetFields(CharacterInfoParam info) =>
    [
        .. from field in info.GetType().GetFields()
           where field.GetValue(info) is BaseParam { IsInitialized: true }
           select field.Name,
    ];

    /// <summary>
    /// Calls the reporter until it returns null, so that the introduction and its repeats can't mix
    /// with the change under test.
    /// </summary>
    private void Settle()
    {
        while (_reporter.GenerateInfo(onlyChanges: true) != null)
        {
        }
    }
}
