/*
 * Takes the base's view radius from the game configuration, uses its own position as the shoot
 * position, and registers its collider with the map scene.
 */
using Grimtread.Model.Rules;
using Vek.Core.Geometry;
using Vek.Core.Logging;
using Vek.Engine.Objects;
using Vek.Engine.Physics;
using Vek.Simulation.Ammunition;

namespace Grimtread.Client.Battle.MapObjects.Structures;

/// <summary>The view of a team's base in base destruction.</summary>
public sealed class RadarBehaviour : StructureBehaviour
{
    public override Type CharacterType => Type.Radar;

    public override float ViewRadius => GameConfigStorage.ConfigModel.HidingArea.RadarViewRadius;

    public override Vector3 GetShootPosition(Ammo ammo) => Transform.Position;

    protected override void OnCreated()
    {
        // The base method hooks MakeValid to OnSetup, so this call must stay.
        base.OnCreated();
        // Without a collider only the registration is skipped; the radar itself remains.
        if (Get<Collider>() is { } collider)
            MapSceneManager.Instance.RegisterCollider(collider);
        else
            Log.Error("ERROR: no collider found on radar!");
    }
}
