using Vek.Engine.Animation;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.UI.Effects;

/// <summary>Plays the state "Glow" of its object's animator at random intervals.</summary>
public sealed class ButtonGlow : RandomIntervalAnimation
{
    private const string GlowState = "Glow";

    private static readonly AnimatorGraph Shine = new AnimatorGraph()
        .State("rest", 0f)
        .State(GlowState, 0.7f, static (animator, t) => animator.Get<Image>()!.Highlight = 0.22f * MathF.Sin(t * MathF.PI), next: "rest");

    /// <summary>Makes the button's image light up at random intervals.</summary>
    public static void AddTo(Button button)
    {
        button.Object.Add(new Animator { Plan = Shine });
        button.Object.Add(new ButtonGlow());
    }

    protected override void Play() => Get<Animator>()?.Play(GlowState);
}
