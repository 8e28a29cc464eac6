using Grimtread.Client.Battle.Events;
using Grimtread.Model;
using Vek.Simulation.Behaviours;
using Environment = Grimtread.Model.Environment;

namespace Grimtread.Client.Bots.Nodes;

/// <summary>Shows a text over the bot, in the development environment with the debug flag set.</summary>
public sealed class VisibleDebug(IBotEnvironment botEnvironment) : WaitTime(1)
{
    public string State { get; init; } = "***";

    private bool IsEnabled => botEnvironment.IsDebug && Application.Environment == Environment.Development;

    public override void OnEnter()
    {
        if (!IsEnabled)
            return;

        base.OnEnter();
        new BotVisibleDebugEvent(State, botEnvironment.GetSelf().CharacterId).Launch();
    }

    public override Result Process() => IsEnabled ? base.Process() : Result.Running;
}
