using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Simulation.Messages;

namespace Vek.Simulation.Tests.Rooms;

/// <summary>Battles of scripted clients on a real server.</summary>
public sealed class BattleTests : IDisposable
{
    private readonly BattleServer _server = new();

    public void Dispose() => _server.Dispose();

    [Fact]
    public void A_player_drives_and_the_others_see_it()
    {
        var passport = _server.CreatePassport("arena");
        using var first = _server.Join(1, passport);
        using var second = _server.Join(2, passport);

        first.Send(Drive(1, new Vector2(30, 40)));
        second.WaitFor<GameInfoEvent>(info => PositionOf(info, 1) is { } position && Vector2.Distance(position, new Vector2(30, 40)) < 0.1f);
    }

    private static CharacterMovementRequest Drive(int characterId, Vector2 position) => new()
    {
        TemporaryIdentifier = 0,
        Movement =
        {
            CharacterId = { Value = characterId },
            Position = { Value = position },
            Timestamp = { Value = TimeInfo.GlobalTimestamp },
        },
    };

    private static Vector2? PositionOf(GameInfoEvent info, int characterId) =>
        info.Characters.Params.Find(character => character.CharacterId.Value == characterId && character.Position.IsInitialized)?.Position.Value;
}
