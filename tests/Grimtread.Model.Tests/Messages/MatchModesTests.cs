/*
 * Checks how match modes are written as bytes and which game modes the GameModeExtension rules
 * accept. The first test writes three parameters to one writer and reads one back; the second runs
 * each rule over all GameMode values through AssertModes.
 */
using Grimtread.Model.Messages;
using Vek.Network.TransmitProtocol;

namespace Grimtread.Model.Tests.Messages;

public sealed class MatchModesTests
{
    [Fact]
    public void Modes_are_serialized_as_shorts_regardless_of_their_underlying_type()
    {
        var writer = new BinaryCacheWriter(16);
        new GameModeParam { Value = GameMode.Undefined }.Write(writer);
        new GameModifierParam { Value = GameModifier.ItemRage }.Write(writer);
        new TeamModeParam().Write(writer);
        // Each value takes two bytes, low byte first. An unset TeamModeParam gives 1, so its
        // default is not zero.
        Assert.Equal([0xFF, 0xFF, 0x14, 0, 1, 0], writer.Data);

        var modifier = new GameModifierParam();
        // The bytes form the short 0x0114, or 276, yet the result is ItemRage, 0x14: only the low
        // byte counts.
        modifier.Read(new BinaryCacheReader([0x14, 0x01]));
        Assert.Equal(GameModifier.ItemRage, modifier.Value);
    }

    [Fact]
    public void Modes_differ_in_what_surrounds_the_battle()
    {
        GameMode[] survival = [GameMode.BattleRoyal, GameMode.BattleRoyalTutorial, GameMode.BattleIO, GameMode.BattleIOTutorial];
        GameMode[] teams = [GameMode.ResourceHunting, GameMode.BaseDestroy, GameMode.ControlPoints, GameMode.TeamDeathmatch];

        AssertModes(GameModeExtension.IsOnlyTeamMode, teams);
        AssertModes(GameModeExtension.IsSkipResults, survival);
        AssertModes(mode => !mode.IsSuitableForReconnect(), [GameMode.Tutorial, GameMode.Trial, .. survival]);
        AssertModes(GameModeExtension.IsSinglePlayOnly, GameMode.Tutorial, GameMode.Trial);
        AssertModes(mode => !mode.IsKillerTrackingNeeded(), GameMode.BattleIO, GameMode.BattleIOTutorial);
        AssertModes(mode => !mode.IsFlipNeeded(), survival);
        AssertModes(GameModeExtension.IsDeathAreaNeeded, GameMode.BattleRoyal, GameMode.BattleRoyalTutorial);

        // Equality is exact, so a mode missing from the list must fail the rule. List modes in
        // ascending numeric order, because the matches are sorted.
        static void AssertModes(Func<GameMode, bool> rule, params GameMode[] modes) =>
            Assert.Equal(modes, Enum.GetValues<GameMode>().Where(rule).Order());
    }
}
