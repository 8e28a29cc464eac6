using Grimtread.Model;
using Grimtread.Model.Messages;

namespace Grimtread.Server.Tests.Battle;

public sealed class BattleCheatTests
{
    [Theory]
    [InlineData(true, true, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void Cheats_need_the_server_setting_and_a_developer(bool areCheatsEnabled, bool isDeveloper, bool works)
    {
        using var server = new TestBattleServer(areCheatsEnabled);
        var config = BattleSetups.Create(GameMode.TeamDeathmatch, (1, 1), (2, 2));
        config.BattleOpponents![0].IsDeveloper = isDeveloper;
        server.Start(config)[0].Request<BattleCheatRequest>(request => request.Code.Value = (byte)CheatType.BattleKillAll);
        server.Pass(100);

        Assert.Equal(works, server.FindVehicle(2) == null);
        Assert.NotNull(server.FindVehicle(1));
    }
}
