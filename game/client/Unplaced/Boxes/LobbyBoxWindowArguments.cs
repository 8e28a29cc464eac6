using Grimtread.Model.Rewards;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Unplaced.Boxes;

/// <param name="OnComplete">Runs when the player has opened everything.</param>
public abstract record LobbyBoxWindowBaseArgument(Action? OnComplete) : IWindowArgs;

public sealed record LobbyBoxWindowArgument(Reward Reward, Action? OnComplete) : LobbyBoxWindowBaseArgument(OnComplete);

/// <summary>Window arguments for several boxes, which open in turn.</summary>
public sealed record LobbyMultiBoxWindowArgument(Queue<Reward> Rewards, Action? OnComplete) : LobbyBoxWindowBaseArgument(OnComplete)
{
    public bool HaveBoxes => Rewards.Count > 0;

    public Reward? GetNext() => Rewards.TryDequeue(out var reward) ? reward : null;
}
