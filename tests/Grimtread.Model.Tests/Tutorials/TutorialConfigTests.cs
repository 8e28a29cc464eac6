/*
 * Checks how a tutorial battle is rewritten for the real player. The opponent with identifier 0 is
 * the reserved slot; SetHeroUserId puts the player's id there and renumbers the linked character,
 * ammo and ability configs. The change is made on a copy from GetCopyOfConfig, so the stored
 * config can serve the next battle.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Tutorials;
using Vek.Simulation.Ammunition;

namespace Grimtread.Model.Tests.Tutorials;

public sealed class TutorialConfigTests
{
    private const string Battle =
        """
        {"battle_configuration": {
            "BattleOpponents": [
                {"custom_player_identifier": -1, "OrvaneCharacterConfig": {"config_id": -1100}, "OrvaneAmmoConfig": {"config_id": -1300}},
                {"custom_player_identifier": 0, "OrvaneCharacterConfig": {"config_id": 100},
                 "OrvaneAmmoConfig": {"__type": "BulletConfig", "config_id": 300, "width": 2}}],
            "BattleAbilities": [
                {"OrvaneAbilityCharacterConfig": {"config_id": -1201}},
                {"OrvaneAbilityCharacterConfig": {"config_id": 201}, "OrvaneAbilityAmmoConfig": {"config_id": 401},
                 "OrvaneAbilitySpecialAmmoConfig": {"config_id": 601}}]}}
        """;

    [Fact]
    public void The_player_takes_the_reserved_slot()
    {
        var storage = ConfigFiles.Load<TutorialConfigStorage>(Battle);
        var tutorial = storage.GetCopyOfConfig()!;

        // Setting 0 leaves the slot at 0, so it can still be claimed. Once 7 has taken it no
        // opponent has id 0, and the call with 8 changes nothing.
        tutorial.SetHeroUserId(0);
        Assert.Equal([-1, 0], tutorial.Configuration.BattleOpponents!.Select(opponent => opponent.UserId));

        tutorial.SetHeroUserId(7);
        tutorial.SetHeroUserId(8); // too late

        Assert.Equal([-1, 7], tutorial.Configuration.BattleOpponents!.Select(opponent => opponent.UserId));
        // The player's id times 1000 is added to the slot's config ids: 7 * 1000 + 100 = 7100. The
        // negative ids of the other opponent stay as they are.
        Assert.Equal([-1100, -1300, 7100, 7300], tutorial.Configuration.BattleOpponents!.SelectMany(Ids));
        Assert.Equal([-1201, 7201, 7401, 7601], tutorial.Configuration.BattleAbilities!.SelectMany(Ids));
        Assert.Equal(2, Assert.IsType<BulletConfig>(tutorial.Configuration.BattleOpponents![1].OrvaneAmmoConfig).Width);
        Assert.Equal([-1100, -1300, 100, 300], storage.GetConfig()!.Configuration.BattleOpponents!.SelectMany(Ids));
    }

    private static int[] Ids(BattleOpponent opponent) => [opponent.OrvaneCharacterConfig!.ConfigId, opponent.OrvaneAmmoConfig!.ConfigId];

    private static IEnumerable<int> Ids(BattleAbility ability)
    {
        int?[] ids =
        [
            ability.OrvaneAbilityCharacterConfig?.ConfigId,
            ability.OrvaneAbilityAmmoConfig?.ConfigId,
            ability.OrvaneAbilitySpecialAmmoConfig?.ConfigId,
        ];
        // OfType drops the nulls, so an ability without ammo configs contributes only its
        // character id.
        return ids.OfType<int>();
    }
}
