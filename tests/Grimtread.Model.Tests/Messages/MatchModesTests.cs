using Grimtread.Model.Messages;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Tests.Messages;

public class MatchModesTests
{
    [Fact]
    public void ModesTravelAsShortsWhateverTheirOwnSize()
    {
        var writer = new BinaryCacheWriter(16);
        new GameModeParam { Value = GameMode.Undefined }.Write(writer);
        new GameModifierParam { Value = GameModifier.ItemRage }.Write(writer);
        new TeamModeParam().Write(writer);
        Assert.Equal([0xFF, 0xFF, 0x14, 0, 1, 0], writer.Data);

        var modifier = new GameModifierParam();
        modifier.Read(new BinaryCacheReader([0x14, 0x01]));
        Assert.Equal(GameModifier.ItemRage, modifier.Value);
    }
}
