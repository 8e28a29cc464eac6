using System.Collections;
using Grimtread.Client.Battle.Characters;
using Grimtread.Client.Battle.Pools;
using Grimtread.Model;
using Grimtread.Model.Abilities;
using Vek.Core.Geometry;
using Vek.Engine.Objects;

namespace Grimtread.Client.Battle.MapObjects;

/// <summary>The box that flies from a vehicle to where it places a turret or a tracked mine, and opens there.</summary>
public sealed class DeliveryBox : Component
{
    private const float DustScale = 2.5f;

    public float MaxHeight = 5;
    public SceneObject? DeliveryObject;
    public float FlyRotationDirectedAngle;
    public SceneObject FlyingBox = null!;
    public SceneObject OpeningBox = null!;

    public event Action? OnSpawnAnimated;

    /// <summary>Starts the delivery from the owner's vehicle; without such a vehicle it ends at once.</summary>
    /// <param name="effects">Shows the dust of the landing.</param>
    public void AnimateSpawn(int ownerId, EffectFactory effects)
    {
        if (CharacterObjectManager.Instance.GetVehicleOfOwner(ownerId) is { } vehicle)
            StartRoutine(Fly(vehicle.Visual.VehicleMuzzle.GetAbilityShootPosition(0), effects));
        else
            Land(effects);
    }

    private IEnumerator Fly(Vector3 start, EffectFactory effects)
    {
        var flight = new ArcFlight(start, (DeliveryObject?.Transform ?? Transform).Position, MaxHeight);
        var abilities = Application.Get<AbilityConfigStorage>(LocalPlayer.Current.Category);
        var turret = (AbilityTurretConfig)abilities.GetConfig(AbilityConfig.Identifier.Turret)!;
        DeliveryObject?.SetActive(false);
        OpeningBox.SetActive(false);
        FlyingBox.SetActive(true);
        FlyingBox.Transform.Rotation = flight.Heading(FlyRotationDirectedAngle);
        yield return flight.Fly(Transform, turret.BoxSpeed);
        Land(effects);
    }

    private void Land(EffectFactory effects)
    {
        effects.SpawnDustLanding(Transform.Position, DustScale);
        FlyingBox.SetActive(false);
        if (DeliveryObject != null)
        {
            DeliveryObject.SetActive(true);
            OpeningBox.SetActive(true);
        }

        OnSpawnAnimated?.Invoke();
    }
}
