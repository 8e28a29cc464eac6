using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>The gold counter of the reward window.</summary>
public sealed class BattleRewardWindowResources : Component
{
    public required Text LabelGold;
    public required BattleRewardWindowParticles Particles;

    private int _total;
    private int _newTotal;

    public void Setup(int total, int add, int bonus)
    {
        (_total, _newTotal) = (total, total + add + bonus);
        LabelGold.Value = HudText.Number(total);
        Transform.LocalScale = Vector3.Zero;
    }

    public Task Show(CancellationToken cancellation) => Transform.ScaleIn(0.5f).Finished(cancellation);

    public async Task Commit(CancellationToken cancellation)
    {
        await Particles.Launch(cancellation);
        await Step.Seconds(0.2f, cancellation);
        await LabelGold.TweenCounter(_total, _newTotal, 0.3f).Finished(cancellation);
        AudioAmbientPlayer.Instance?.LoopStop(force: false);
    }

    public void Skip()
    {
        AudioAmbientPlayer.Instance?.LoopStop(force: false);
        Transform.LocalScale = Vector3.One;
        LabelGold.Value = HudText.Number(_newTotal);
        Particles.Hide();
    }
}
