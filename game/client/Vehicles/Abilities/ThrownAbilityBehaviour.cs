using System.Collections;
using Grimtread.Client.Vehicles.Projectiles;
using Grimtread.Model.Abilities;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>Base of the ability projectiles that fly on an arc.</summary>
public abstract class ThrownAbilityBehaviour : GrenadeBehaviour
{
    private const float LandingDustScale = 1.5f;

    public AmmoTeamColorizer? Colorizer;

    private bool _isDying;

    /// <summary>
    /// Whether an ally threw it. Stored at the throw, because the owner's pooled view may serve another team by the landing.
    /// </summary>
    protected bool IsAlly { get; private set; }

    /// <summary>The colour of its rings, stored at the throw too.</summary>
    protected Color ShotColor { get; private set; }

    protected float AimRadius => BattleConfigs.Ability<AbilityConfig>(Ammo).AimRadius;

    /// <summary>Whether the arc gets higher with the distance; if not, it keeps the default height.</summary>
    protected virtual bool ArcGrowsWithDistance => true;

    public static float CalculateArcHeight(float distance) => 0.8f * distance;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        (_isDying, IsAlly, ShotColor) = (false, owner.IsAlly(), owner.ShotColor());
        Colorizer?.Setup(owner);
        if (ArcGrowsWithDistance)
            ArcHeight = CalculateArcHeight(Vector3.Distance(StartPosition, LandingPosition));
    }

    protected void ShowWarning(float time) => ShotEffects.ShowWarning(LandingPosition, AimRadius, time, Owner);

    protected void SpawnLandingDust() => Owner.EffectFactory().SpawnDustLanding(Transform.Position, LandingDustScale);

    /// <summary>Returns the view to its pool after the given time. Further calls meanwhile do nothing.</summary>
    protected void DieAfter(float seconds)
    {
        if (_isDying)
            return;

        _isDying = true;
        StartRoutine(DieRoutine(seconds));
    }

    private IEnumerator DieRoutine(float seconds)
    {
        yield return Wait.Seconds(seconds);
        base.Die(false);
    }
}
