using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Vehicles;
using Vek.Simulation.Characters;
using Vek.Testing;

namespace Grimtread.Model.Tests.Battle.Characters;

public sealed class CharacterFactoryTests
{
    private readonly VehicleConfig _vehicle = new();

    [Theory]
    [InlineData(7100, null, CharacterType.Vehicle)]
    [InlineData(-7100, null, CharacterType.Vehicle)]
    [InlineData(7201, "1", CharacterType.Turret)]
    [InlineData(-7210, "10", CharacterType.TrackedMine)]
    [InlineData(-999500, null, CharacterType.Radar)]
    [InlineData(-996500, null, CharacterType.Chest)]
    [InlineData(-995500, null, CharacterType.Chest)]
    [InlineData(-900500, null, CharacterType.Vehicle)]
    public void The_config_id_determines_the_character_type(int configId, string? userData, CharacterType expected)
    {
        var character = Create(configId, userData);

        Assert.Equal(expected, character.CharacterType);
        Assert.Equal(expected.ToString(), character.GetType().Name);
        Assert.Equal(Math.Abs(configId) == 7100 ? _vehicle : null, (character as Vehicle)?.VehicleConfig);
    }

    [Fact]
    public void An_unknown_id_creates_a_plain_character_and_a_wrong_ability_fails()
    {
        using var log = new LogCapture();

        Assert.Equal(CharacterType.Undefined, Create(7300).CharacterType);

        Assert.Equal(["[Error] Unknown character cfg.id = 7300"], log.Errors);
        Assert.Throws<ArgumentOutOfRangeException>(() => Create(7202, "2"));
    }

    private Character Create(int configId, string? userData = null) =>
        new ExtendedCharacterFactory(_ => _vehicle).Create(new CharacterConfig { ConfigId = configId, UserData = userData });
}
