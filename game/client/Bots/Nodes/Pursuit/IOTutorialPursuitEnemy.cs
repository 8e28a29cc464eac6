namespace Grimtread.Client.Bots.Nodes.Pursuit;

/// <summary>The wave tutorial's pursuit, in which the fast vehicles change their target less often.</summary>
public sealed class IOTutorialPursuitEnemy : IOPursuitEnemy
{
    public IOTutorialPursuitEnemy(IBotEnvironment botEnvironment) : base(botEnvironment)
    {
        if (botEnvironment.DrivesFastVehicle())
            Target.CheckPeriodInMs = 2000;
    }
}
