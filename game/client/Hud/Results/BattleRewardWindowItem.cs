using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Platform.Audio;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>A reward badge: the amount that every battle gives, and the bonus if there is one.</summary>
public sealed class BattleRewardWindowItem : Component
{
    private const float StepSeconds = 0.3f;
    private const string Format = "+{0}";

    public required Transform NormalBlock;
    public required Transform BonusBlock;
    public required Text LabelCount;
    public required Text LabelBonus;

    private int _amount;
    private int _bonus;

    public void Setup(int amount, int bonus)
    {
        (_amount, _bonus) = (amount, bonus);
        NormalBlock.LocalScale = Vector3.Zero;
        BonusBlock.LocalScale = new Vector3(1f, 0f, 1f);
        LabelCount.Value = LabelBonus.Value = "";
    }

    public async Task Show(CancellationToken cancellation)
    {
        await CountUp(NormalBlock, LabelCount, _amount, cancellation);
        if (_bonus > 0)
            await CountUp(BonusBlock, LabelBonus, _bonus, cancellation);
    }

    public void Skip()
    {
        (NormalBlock.LocalScale, LabelCount.Value) = (Vector3.One, _amount.ToString());
        if (_bonus > 0)
            (BonusBlock.LocalScale, LabelBonus.Value) = (Vector3.One, _bonus.ToString());
    }

    private static async Task CountUp(Transform block, Text label, int value, CancellationToken cancellation)
    {
        Sounds.Play(Sounds.Clips.UITrophyRoadClick);
        await block.ScaleIn(StepSeconds).Finished(cancellation);
        await label.TweenCounter(0, value, StepSeconds, Format).Finished(cancellation);
    }
}
