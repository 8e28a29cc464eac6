using Vek.Simulation.Owners;

namespace Vek.Simulation.Tests.Owners;

public sealed class OwnerTests
{
    [Fact]
    public void Owners_are_numbered_from_one_and_found_by_their_game_data()
    {
        const int UserId = 1;
        var system = new OwnerSystem();
        var player = system.CreateOwner();
        var bot = system.CreateOwner();
        player.TeamIndex = bot.TeamIndex = 3;
        player.SetUserData(UserId, 70_001);

        Assert.Equal((1, 2), (player.OwnerId, bot.OwnerId));
        Assert.Same(player, system.GetOwner(owner => owner.GetUserData<int>(UserId) == 70_001));
        Assert.Same(bot, system.GetOwner(2));
        Assert.Null(system.GetOwner(9));
        Assert.Equal([player, bot], system.GetOwnersByTeamIndex(3));
        Assert.Empty(system.GetOwnersByTeamIndex(4));
        Assert.Equal((0, false), (bot.GetUserData<int>(UserId), bot.HasUserData(UserId)));
        Assert.Throws<InvalidCastException>(() => player.GetUserData<string>(UserId));
    }

    [Fact]
    public void A_full_world_does_not_assign_an_id_twice()
    {
        var system = new OwnerSystem();
        for (var i = 0; i < 255; i++)
            system.CreateOwner();

        Assert.Throws<OverflowException>(system.CreateOwner);
        Assert.Equal(255, system.Owners.Select(owner => owner.OwnerId).Distinct().Count());
    }
}
