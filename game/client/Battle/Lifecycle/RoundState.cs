namespace Grimtread.Client.Battle.Lifecycle;

/// <summary>The states of a battle on the client. The order matters: from <see cref="Results"/> on, the fighting is over.</summary>
public enum RoundState
{
    Prepare = 0,
    Battle = 1,
    Results = 2,
    Disconnected = 3,
    Terminated = 4,
}
