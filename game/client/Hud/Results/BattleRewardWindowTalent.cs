using Grimtread.Client.Hud.Effects;
using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>The talent badge at the end of the experience bar. It lights up when a new level has earned a talent point.</summary>
public sealed class BattleRewardWindowTalent : Component
{
    public required SceneObject ClaimAvailable;
    public required Text LabelPoints;
    public required ParticleSystem UnlockEffect;

    public void Setup(int earnedPoints)
    {
        ClaimAvailable.SetActive(false);
        LabelPoints.Value = $"+{earnedPoints}";
    }

    public async Task AnimateNewLevel()
    {
        var lifetime = ObjectLifetime.Of(this);
        ClaimAvailable.SetActive(true);
        UnlockEffect.Play();
        Transform.LocalScale = Vector3.One;
        await Transform.TweenPunchScale(Vector3.One * 0.2f, 0.3f).Finished(lifetime);
        await Step.Seconds(0.8f, lifetime);
    }
}
