/*
 * Turns up to four optional words, namely mode, map, vehicle and team, into a SandboxBattle and
 * starts it. Nothing is built beforehand: Enter parses the words by their position.
 */
using Grimtread.Client.App.Sandbox;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Vehicles;

namespace Grimtread.Gallery;

public sealed class BattleScene : ClientScene
{
    public override string Name => "battle";

    public override string Summary =>
        "a real battle against bots: battle [TeamDeathmatch [ControlSectors01 [Sniper [2]]]], \"-\" for a default";

    public override float ScreenshotSeconds => 10f;

    public override void Build()
    {
    }

    protected override void Enter(IReadOnlyList<string> arguments)
    {
        new SandboxBattle(Parse<GameMode>(0) ?? GameMode.TeamDeathmatch)
        {
            // A map or vehicle left out goes on as null; mode and team get their defaults here. A
            // team that isn't a number from 0 to 255 becomes 1 without an error.
            Map = Parse<MapConfig.Identifier>(1),
            Vehicle = Parse<VehicleConfig.Identifier>(2),
            Team = byte.TryParse(arguments.ElementAtOrDefault(3), out var team) ? team : (byte)1,
        }.Start();

        T? Parse<T>(int index) where T : struct, Enum => arguments.ElementAtOrDefault(index) switch
        {
            // "-" skips a place, as in "battle - - Sniper".
            null or "-" => null,
            var text when Enum.TryParse<T>(text, ignoreCase: true, out var value) => value,
            var text => throw new ArgumentException($"\"{text}\" is not one of {string.Join(", ", Enum.GetNames<T>())}"),
        };
    }
}
