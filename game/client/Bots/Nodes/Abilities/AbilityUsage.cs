using Grimtread.Client.Battle.Events;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Vehicles;
using Grimtread.Model.Abilities;
using Vek.Core.Cleaning;
using Vek.Core.Events;
using Vek.Simulation.Behaviours;

namespace Grimtread.Client.Bots.Nodes.Abilities;

/// <summary>
/// A node that fires the vehicle's ability once it has been charged for a random delay. Until it finds a target it fails, and tries again
/// twice a second.
/// </summary>
public class AbilityUsage : EndPoint, ICleanable
{
    private const long RetryDelayInMs = 500;

    private readonly EventObserver<CharacterAbilitySetupEvent> _abilitySetupEventObserver;
    private AbilityActivationResolver.AbilityActivator? _resolver;

    public AbilityUsage(IBotEnvironment botEnvironment)
    {
        BotEnvironment = botEnvironment;
        _abilitySetupEventObserver = new(OnAbilitySetupEvent);
    }

    protected IBotEnvironment BotEnvironment { get; }

    protected bool HasLeap => BotEnvironment.GetVehicle()?.AbilityConfig01?.ConfigId == AbilityConfig.Identifier.Leap;

    public override void OnEnter()
    {
        base.OnEnter();
        if (_resolver == null && BotEnvironment.GetVehicle() is { } vehicle)
            UpdateAbilityResolver(vehicle);
    }

    public override Result Process()
    {
        if (!BotEnvironment.UpdateAbilityDelay() || _resolver == null)
            return Result.Fail;

        if (!_resolver.TryUseAbility())
        {
            BotEnvironment.DelayBeforeAbilityTimer.Restart();
            BotEnvironment.DelayBeforeAbilityTimerThreshold = RetryDelayInMs;
            return Result.Fail;
        }

        BotEnvironment.DelayBeforeAbilityTimer.Reset();
        return Result.Success;
    }

    public void Cleanup() => _abilitySetupEventObserver.Unsubscribe();

    protected virtual bool CheckIsEnemySuitable(ICharacter character) => BotEnvironment.HasClearLineTo(character);

    private void OnAbilitySetupEvent(CharacterAbilitySetupEvent e)
    {
        if (BotEnvironment.GetVehicle()?.VehicleId == e.Vehicle.VehicleId)
            UpdateAbilityResolver(e.Vehicle);
    }

    private void UpdateAbilityResolver(VehicleBehaviour vehicle)
    {
        if (vehicle.AbilityConfig01 is { } config)
            _resolver = AbilityActivationResolver.Resolve(BotEnvironment, config, CheckIsEnemySuitable);
    }
}
