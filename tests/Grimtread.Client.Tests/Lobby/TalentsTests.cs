using Grimtread.Client.Lobby;
using Grimtread.Client.Lobby.Talents;
using Grimtread.Client.UI;
using Grimtread.Model.Messages;
using Grimtread.Model.Vehicles;
using Vek.Engine.Input;
using static Grimtread.Client.Tests.Lobby.TestLobby;

namespace Grimtread.Client.Tests.Lobby;

/// <summary>The sample vehicle has four points: the root is full, and node 2 below it holds one of its two.</summary>
public sealed class TalentsTests : IDisposable
{
    private readonly TestLobby _lobby = new();
    private readonly VehicleTalentsWindow _window;

    public TalentsTests() => _window = _lobby.Show<VehicleTalentsWindow>(new VehicleTalentsWindowArgs(LobbyData.Play.DefaultVehicle));

    public void Dispose() => _lobby.Dispose();

    [Fact]
    public void Filling_a_talent_opens_the_next_until_no_point_is_left()
    {
        _lobby.Click(Node(3).Button);
        Assert.Equal(Localization.Get("[ui_talents_info_error_not_available]"), _window.Info.LabelError.Value);

        Apply(2);
        Apply(3);
        Assert.Equal([("1,2,2", 80), ("1,2,2,3", 80)], Sent());

        _lobby.Click(Node(4).Button);
        _window.ApplyButton.Click(); // as the tutorial does, although the button is hidden
        Assert.Equal(Localization.Get("[ui_talents_info_error_no_points]"), _window.Info.LabelError.Value);
        Assert.Equal(2, _lobby.Requests.Count);
    }

    [Fact]
    public void A_window_that_is_reopened_before_the_server_has_answered_keeps_the_talent()
    {
        Apply(2);
        _lobby.Show<VehicleTalentsWindow>(new VehicleTalentsWindowArgs(_window.Identifier));
        Assert.Equal("2/2", Node(2).LabelCount.Value);

        Apply(3);
        Assert.Equal([("1,2,2", 80), ("1,2,2,3", 80)], Sent());
    }

    [Fact]
    public void Points_are_taken_back_from_the_end_of_a_branch_for_free()
    {
        _lobby.Click(Node(1).Button);
        Assert.False(_window.Info.ResetButton.Object.IsActive);

        _lobby.Click(Node(2).Button);
        _lobby.Click(_window.Info.ResetButton);
        _lobby.Press(Key.Escape);
        Assert.True(IsOpen<VehicleTalentsWindow>());
        Assert.Empty(_lobby.Requests);

        foreach (var (reset, question) in new[] { (_window.Info.ResetButton, "the point back"), (_window.ButtonReset, "the points back") })
        {
            _lobby.Click(reset);
            Assert.Contains(question, Window<VehicleTalentsResetWindow>().Message.Value);
            _lobby.Click(Window<VehicleTalentsResetWindow>().ButtonConfirm);
        }

        Assert.Equal([("1", 0), ("", 0)], Sent());
    }

    [Fact]
    public void A_refused_or_unaffordable_talent_leaves_the_tree_unchanged()
    {
        LobbyData.Gold.Value = 80; // just enough
        Apply(2);
        _lobby.Refuse<ApplyTalentsResponse>();
        Assert.Equal(("1/2", "2"), (Node(2).LabelCount.Value, _window.LabelPointsLeft.Value));
        Assert.Equal(Localization.Get("[ui_request_failed]"), _lobby.Message);

        LobbyData.Gold.Value = 79;
        Apply(2);
        Assert.Equal(("1/2", "Not enough gold"), (Node(2).LabelCount.Value, _lobby.Message));
        Assert.Empty(_lobby.Requests);
    }

    [Fact]
    public void A_junction_catches_no_click_and_passes_its_prerequisite_on()
    {
        Node(2).Talent.Type = TalentType.Undefined;
        _lobby.Show<VehicleTalentsWindow>(new VehicleTalentsWindowArgs(_window.Identifier));

        Assert.False(Node(2).Button.Object.IsActive);
        Assert.Same(Node(1), Node(3).PreviousItem);
        Assert.True(Node(3).IsAvailable());
    }

    private VehicleTalentsWindowItem Node(int id) => _window.Items.Single(item => item.Talent.Id == id);

    private void Apply(int id)
    {
        _lobby.Click(Node(id).Button);
        _lobby.Click(_window.ApplyButton);
    }

    private List<(string, int)> Sent() =>
        [.. _lobby.Requests.Cast<ApplyTalentsRequest>().Select(
            sent => (string.Join(',', sent.Talents.Value), sent.Price.Value))];
}
