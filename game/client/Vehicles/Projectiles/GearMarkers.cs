using Grimtread.Client.Battle.Pools;
using Grimtread.Client.Vehicles.Looks;
using Grimtread.Model.Battle.Ammunition;
using Vek.Engine.Objects;
using Vek.Simulation.Ammunition;

namespace Grimtread.Client.Vehicles.Projectiles;

/// <summary>The pooled markers that show which gear effects a shot carries.</summary>
internal sealed class GearMarkers
{
    private readonly List<AutoDestroyable> _markers = [];

    public void Attach(Transform view, Ammo ammo, ObjectFactory factory)
    {
        if (ammo.HasGearEffect_Stun())
            Attach(factory, view, GearEffect.AmmoStun);

        if (ammo.HasGearEffect_Explosion() || ammo.GetStealthDamage() > 0)
            Attach(factory, view, GearEffect.IncreasedFirstAmmoDamage);

        if (ammo.GetGearEffect_IncreasedDamageAfterAbility() > 0)
            Attach(factory, view, GearEffect.IncreasedDamageAfterAbility);
    }

    public void Release()
    {
        foreach (var marker in _markers)
            marker.ProcessDestroy();

        _markers.Clear();
    }

    private void Attach(ObjectFactory factory, Transform view, GearEffect effect)
    {
        if (factory.SpawnGearEffectAmmo(view, effect) is { } marker)
            _markers.Add(marker);
    }
}
