/*
 * Checks how a client turns server reports about a vehicle into the position and aim that it
 * shows. Reports carry timestamps from a fake clock, and frames are run by calling the
 * synchronizer with a frame length, so elapsed time and frame length are controlled separately.
 * The server's position is kept apart from the shown one, which lets the tests tell a received
 * report from a visible movement.
 */
using Microsoft.Extensions.Time.Testing;
using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using Vek.Simulation.Messages;
using Vek.Testing;

namespace Vek.Simulation.Tests.Client;

public sealed class CharacterSynchronizerTests : IDisposable
{
    private readonly FakeTimeProvider _time = new(DateTimeOffset.UnixEpoch.AddYears(55));
    private readonly LocalClient _client;
    private readonly Character _vehicle = new(new CharacterConfig { Speed = 10 }) { Aim = Vector2.Up };
    private readonly CharacterSynchronizer _synchronizer;

    public CharacterSynchronizerTests()
    {
        _client = new LocalClient(_time);
        _synchronizer = new CharacterSynchronizer(_vehicle, Report(new Vector2(1, 2)));
        Assert.Equal(new Vector2(1, 2), _vehicle.Position);
    }

    public void Dispose() => _client.Dispose();

    [Fact]
    public void A_vehicle_is_extrapolated_and_snaps_after_a_gap_in_updates()
    {
        Receive(new Vector2(0, 5), moveInput: Vector2.Right);
        ShowLongFrame(after: 100);
        // At speed 10, an x of 1.5 is 150 ms of travel at 100 ms after the report. At 400 ms it is
        // 3, or 300 ms of travel, where the extrapolation stops.
        Assert.Equal(1.5f, _vehicle.Position.x, 0.01f);
        ShowLongFrame(after: 300);
        Assert.Equal(3, _vehicle.Position.x, 0.01f); // no further extrapolation

        ShowLongFrame(after: 1200);
        Receive(new Vector2(20, 5), moveInput: Vector2.Right);
        _time.Advance(TimeSpan.FromMilliseconds(100));
        // A frame of 0.01 s would normally cover only part of the way. After the long gap the
        // vehicle is put exactly on the reported point, without interpolation or extrapolation.
        _synchronizer.Update(0.01f);
        Assert.Equal(new Vector2(20, 5), _vehicle.Position);
    }

    [Fact]
    public void A_late_update_changes_only_fields_that_no_newer_update_has_set()
    {
        var late = Report(new Vector2(1, 1));
        late.Health.Value = 40;
        Receive(new Vector2(9, 9), moveInput: Vector2.Up);
        _synchronizer.UpdateInfo(late, TimeInfo.GlobalTimestamp - 50);

        // The late report is 50 ms older, so its position loses against (9, 9). Its health is
        // accepted because the newer report didn't contain any.
        Assert.Equal((new Vector2(9, 9), Vector2.Up, 40), (_vehicle.ServerPosition, _vehicle.MoveInput, _vehicle.Health));
    }

    [Theory]
    [InlineData(true, true, false)]
    [InlineData(true, false, true)]
    [InlineData(false, true, true)]
    public void The_player_controls_their_vehicle_while_the_server_trusts_them(bool isHero, bool isTrusted, bool isMoved)
    {
        _synchronizer.IsHeroCharacter = isHero;
        _vehicle.Trust = isTrusted;
        Receive(new Vector2(9, 9), moveInput: Vector2.Up);
        ShowLongFrame(after: 0);

        // Only a trusted hero ignores the server's position and input. The server position is
        // recorded in all three cases.
        Assert.Equal(isMoved, _vehicle.Position != new Vector2(1, 2));
        Assert.Equal(isMoved, !_vehicle.MoveInput.IsZero);
        Assert.Equal(new Vector2(9, 9), _vehicle.ServerPosition);
    }

    [Theory]
    [InlineData(45, 45 * 0.13f)]
    [InlineData(90, 90)]
    public void A_weapon_turns_gradually_and_snaps_when_the_turn_would_take_too_long(float turn, float shown)
    {
        // The first report and its long frames settle the aim at straight up, which gives the turn
        // a known start.
        Receive(Vector2.Zero, aim: Vector2.Up * 20);
        ShowLongFrame(after: 0);
        Receive(Vector2.Zero, aim: Vector2.Up.Rotated(turn) * 20);
        _synchronizer.Update(0.01f);

        // One frame of 0.01 s shows 13 % of a 45 degree turn, which is 5.85 degrees, while a turn
        // of 90 degrees is shown in full at once.
        Assert.Equal(shown, Vector2.SignedAngle(Vector2.Up, _vehicle.Aim), 0.01f);
        // The aim has to be rotated: blending the two vectors in a straight line would shorten it
        // below 20 on the way.
        Assert.Equal(20, _vehicle.Aim.Length, 0.002f); // an artillery vehicle aims at a position
    }

    private static CharacterInfoParam Report(Vector2 position, Vector2? moveInput = null, Vector2? aim = null)
    {
        // Fields that aren't passed stay uninitialized, which the synchronizer treats as not
        // reported rather than as zero.
        var info = new CharacterInfoParam { CharacterId = { Value = 3 }, Position = { Value = position } };
        if (moveInput != null)
            info.MoveInput.Value = moveInput.Value;
        if (aim != null)
            info.Aim.Value = aim.Value;

        return info;
    }

    private void Receive(Vector2 position, Vector2? moveInput = null, Vector2? aim = null) =>
        _synchronizer.UpdateInfo(Report(position, moveInput, aim), TimeInfo.GlobalTimestamp);

    /// <summary>Renders two frames, the second of which is long enough to finish the interpolation.</summary>
    private void ShowLongFrame(int after)
    {
        _time.Advance(TimeSpan.FromMilliseconds(after));
        _synchronizer.Update(1);
        _synchronizer.Update(1);
    }
}
