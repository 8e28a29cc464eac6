using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>An announcement at the end of a round. It fades in, plays its sequence and fades out again.</summary>
public abstract class BattleEndWidgetItem : Component
{
    protected const float FadeSeconds = 0.2f;

    public CanvasGroup Group = null!;

    /// <summary>Hides the item and prepares it for <see cref="Show"/>.</summary>
    public virtual void Reset() => Group.Alpha = 0f;

    /// <summary>Starts the sequence and returns it.</summary>
    public abstract Tween Show(BattleEndWidgetArgs end);
}
