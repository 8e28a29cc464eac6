using Grimtread.Client.Hud.Effects;
using Vek.Engine.Animation;

namespace Grimtread.Client.Hud.Results;

/// <summary>A short caption that says that the round's time is up.</summary>
public sealed class BattleEndTimeout : BattleEndWidgetItem
{
    private const float HoldSeconds = 1.6f;

    public override Tween Show(BattleEndWidgetArgs end) =>
        new Sequence(this).Append(Group.Fade(1f, FadeSeconds)).Gap(HoldSeconds).Append(Group.Fade(0f, FadeSeconds));
}
