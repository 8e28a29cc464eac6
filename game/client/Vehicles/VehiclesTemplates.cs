/*
 * Fills the template registry for vehicles in battle. Register adds a battle and a corpse template
 * for each entry of VehiclesRegistry, then the following sound, and finally lets the other
 * template classes add theirs. The registry instance must exist before the call.
 */
using Grimtread.Client.Art.Registries;
using Grimtread.Client.Art.Vehicles;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Audio;
using Grimtread.Client.Vehicles.Templates;
using Vek.Engine.Objects;
using Vek.Engine.Templates;

namespace Grimtread.Client.Vehicles;

/// <summary>Registers the object templates of vehicles, wrecks, aim indicators, shots, explosions and deployables.</summary>
public static class VehiclesTemplates
{
    public static void Register()
    {
        foreach (var vehicle in VehiclesRegistry.Instance!.Vehicles)
        {
            // Both lambdas capture this iteration's own vehicle, so each factory builds the right
            // model even if it runs after the loop.
            ObjectTemplates.Register(vehicle.Battle, () => new VehicleTemplate(vehicle.Vehicle).Build());
            ObjectTemplates.Register(vehicle.Corpse, () => WreckTemplate.Build(VehicleModels.Get(vehicle.Vehicle)));
        }

        ObjectTemplates.Register<FollowingSound>(BuildFollowingSound);
        AimTemplates.Register();
        ShotTemplates.Register();
        AbilityTemplates.Register();
        ExplosionTemplates.Register();
        AreaTemplates.Register();
        DeployableTemplates.Register();
    }

    private static SceneObject BuildFollowingSound()
    {
        var root = new SceneObject("emoji sound");
        root.Add(new FollowingSound { Source = root.AddSource(AudioSourceType.Emoji) });
        return root;
    }
}
