using Grimtread.Client.Social;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Social;
using Grimtread.Model.Tests;

namespace Grimtread.Client.Tests.Social;

public sealed class PartyExtensionTests : IDisposable
{
    private const int Hero = 7;
    private const int Friend = 8;

    private readonly FakeLocalPlayer _localPlayer = new();

    public PartyExtensionTests() => _localPlayer.UserId = Hero;

    public void Dispose() => _localPlayer.Dispose();

    [Fact]
    public void A_member_is_ready_once_its_opponent_data_is_present()
    {
        var member = new PartyMemberInfo(Friend) { CurrentActivity = PartyMemberInfo.Activity.BattleReady };
        Assert.False(member.IsReady());

        member.BattleOpponent = new BattleOpponent();
        Assert.True(member.IsReady());

        member.CurrentActivity = PartyMemberInfo.Activity.ChoosingVehicle;
        Assert.False(member.IsReady());
        Assert.False(((PartyMemberInfo?)null).IsReady());
    }

    [Fact]
    public void The_local_player_knows_their_role_in_the_party()
    {
        var party = new Party { LeaderUserId = Hero, Members = [Hero] };
        Assert.True(party.IsAlone());
        Assert.True(party.IsLeader());

        party.Members.Add(Friend);
        party.LeaderUserId = Friend;
        Assert.False(party.IsAlone());
        Assert.False(party.IsLeader());
        Assert.False(new Party { Members = [Friend] }.IsAlone());
        Assert.False(((Party?)null).IsAlone());
        Assert.False(((Party?)null).IsLeader());
    }

    [Fact]
    public void The_party_plays_what_its_leader_has_chosen()
    {
        var party = new Party { LeaderUserId = Friend };
        Assert.Null(party.PartyBattleRotation());

        var rotation = new BattleRotationInfo(
            GameMode.BattleIO, GameModifier.Undefined, TeamMode.Undefined, MapConfig.Identifier.BattleIO01);
        _localPlayer.PartyMembers[Friend] = new PartyMemberInfo(Friend) { SelectedBattleRotation = rotation };
        Assert.Same(rotation, party.PartyBattleRotation());
    }
}
