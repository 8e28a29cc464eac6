using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Bots.Controllers;
using Vek.Core.Events;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;

namespace Grimtread.Client.Tests.Bots;

/// <summary>Watches the bots of a running battle frame by frame.</summary>
internal sealed class BotWatcher
{
    private const float FrameSeconds = 1f / 60f;
    private const float ProgressDistance = 2;
    private const float MinRestSeconds = 0.5f;

    private readonly Dictionary<int, Progress> _progress = [];

    public BotWatcher() => _ = new EventObserver<CharacterDestroyedEvent>(OnDestroyed);

    public static IReadOnlyList<Bot> Bots => ((AssignedBotController)BattleLifecycle.Instance.BotController).Bots;

    /// <summary>The team of every vehicle that was destroyed.</summary>
    public List<byte> Deaths { get; } = [];

    /// <summary>The longest time for which a bot wanted to move and got nowhere, and where that was.</summary>
    public (float Seconds, Vector2 Position) LongestStuck { get; private set; }

    public void RunUntil(TestClient client, Func<bool> condition, float maxSeconds) => client.RunUntil(
        () =>
        {
            Sample();
            return condition();
        },
        maxSeconds);

    public void Sample()
    {
        foreach (var bot in Bots)
        {
            if (bot.Environment.Character is not BotVehicle { IsAlive: true } vehicle)
                continue;

            var progress = _progress.GetValueOrDefault(vehicle.CharacterId);
            var wantsToMove = !vehicle.View.Character.MoveInput.IsZero; // zero too while it is stunned or halts before the player
            progress.Resting = wantsToMove ? 0 : progress.Resting + FrameSeconds;
            progress.Stuck += FrameSeconds;
            if (progress.Resting > MinRestSeconds || Vector2.Distance(progress.Anchor, vehicle.Position) > ProgressDistance)
                (progress.Anchor, progress.Stuck) = (vehicle.Position, 0);

            _progress[vehicle.CharacterId] = progress;
            if (progress.Stuck > LongestStuck.Seconds)
                LongestStuck = (progress.Stuck, vehicle.Position);
        }
    }

    private void OnDestroyed(CharacterDestroyedEvent e)
    {
        if (e.Character.CharacterType == CharacterType.Vehicle)
            Deaths.Add(e.Character.TeamIndex);
    }

    private record struct Progress(Vector2 Anchor, float Stuck, float Resting);
}
