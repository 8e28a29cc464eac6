using Grimtread.Client.Session.Requests;
using Grimtread.Model.Abilities;
using Grimtread.Model.Messages;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Network;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>Asks the battle server to use a vehicle's ability. A dash also starts on this client at once.</summary>
public static class AbilityManager
{
    public delegate void InputValidation(InputValidationInfo info);

    /// <summary>Lets the tutorial refuse or redirect the hero's activations.</summary>
    public static InputValidation? ValidateInput { get; set; }

    /// <summary>Called when <see cref="ValidateInput"/> has refused an activation.</summary>
    public static Action? OnInvalidInput { get; set; }

    /// <summary>Returns whether a request was sent.</summary>
    /// <param name="aimDirection">A direction, or the offset to the target point of a placed ability.</param>
    public static bool Activate(Vector2 aimDirection, VehicleBehaviour vehicle, bool useValidation)
    {
        var info = new InputValidationInfo { AimDirection = aimDirection };
        if (useValidation)
            ValidateInput?.Invoke(info);

        if (!info.IsValid)
        {
            OnInvalidInput?.Invoke();
            return false;
        }

        if (vehicle.AbilityConfig01 is not { } ability)
        {
            Log.Error("ability is null");
            return false;
        }

        if (ability.ConfigId == AbilityConfig.Identifier.Dash)
            ActivateDash(info.AimDirection, vehicle);
        else
            SendActivateAbility(vehicle, ability.ConfigId, info.AimDirection);

        return true;
    }

    public static void SendActivateAbility(VehicleBehaviour vehicle, AbilityConfig.Identifier abilityId, Vector2 aim)
    {
        var request = NetworkPool.GetOperation<ActivateAbilityRequest>();
        request.VehicleId.Value = vehicle.VehicleId;
        request.AbilityId.Value = abilityId;
        request.Aim.Value = aim;
        request.Send();
    }

    public static void ActivateDash(Vector2 aimDirection, VehicleBehaviour vehicle)
    {
        SendActivateAbility(vehicle, AbilityConfig.Identifier.Dash, aimDirection.Normalized);
        vehicle.Movement.ActivateDash(aimDirection.Normalized, (AbilityDashConfig)vehicle.AbilityConfig01!);
    }

    public static void DeactivateDash(VehicleBehaviour vehicle)
    {
        var request = NetworkPool.GetOperation<DeactivateAbilityRequest>();
        request.VehicleId.Value = vehicle.VehicleId;
        request.AbilityId.Value = AbilityConfig.Identifier.Dash;
        request.Send();
    }

    public sealed class InputValidationInfo
    {
        public bool IsValid { get; set; } = true;

        public Vector2 AimDirection { get; set; }
    }
}
