using Grimtread.Model.Battle.Characters;

namespace Grimtread.Client.Vehicles.Looks;

/// <summary>Spawns the pooled blindness and invisibility effects of a vehicle.</summary>
public sealed class VehicleExternalEffects : VehiclePart
{
    protected override void OnCreated()
    {
        base.OnCreated();
        Behaviour.OnChangeBlindState += OnChangeBlindState;
        Behaviour.OnChangeVisibility += OnChangeVisibility;
    }

    private void OnChangeBlindState()
    {
        if (Behaviour.IsBlinded && !Character.IsLeapBlindness())
            Behaviour.Battle.EffectFactory.SpawnVehicleBlind(Behaviour);
    }

    private void OnChangeVisibility()
    {
        if (!Behaviour.IsVisible && Character.IsAbilityStealthActive())
            Behaviour.Battle.EffectFactory.SpawnVehicleInvisible(Behaviour);
    }
}
