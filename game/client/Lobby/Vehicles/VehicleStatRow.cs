using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Vehicles;

/// <summary>The row of one vehicle stat. It can preview an upgrade's increase beside the value, and then animate adding it.</summary>
public abstract class VehicleStatRow : Component
{
    protected const float CountSeconds = 0.5f;

    private const string ConfirmTrigger = "confirm";
    private const string ApplyTrigger = "apply";

    private static readonly AnimatorGraph Flash = new AnimatorGraph()
        .State("rest", 0f)
        .State(ConfirmTrigger, CountSeconds, static (animator, t) => Light(animator, 0.08f, t), next: "rest")
        .State(ApplyTrigger, CountSeconds, static (animator, t) => Light(animator, 0.3f, t), next: "rest")
        .Change(null, ConfirmTrigger, ConfirmTrigger)
        .Change(null, ApplyTrigger, ApplyTrigger);

    private int _current;
    private int _delta;

    public Text LabelCurrent { get; init; } = null!;

    public Text LabelPlus { get; init; } = null!;

    public Animator Animator { get; init; } = null!;

    /// <summary>Adds a row across the parent, <paramref name="y"/> from its top.</summary>
    public static T Create<T>(Transform parent, string icon, string key, float y) where T : VehicleStatRow, new()
    {
        var row = UIKit.Decor(parent, "well").Across(Alignment.Top, y, 82f, 22f).Rect;
        UIKit.Icon(row, icon).Tinted(Theme.TextQuiet).At(Alignment.Left, 18f, 0f, 46f, 46f);
        UIKit.Label(row, key, 22f).Aligned(Alignment.Left).At(Alignment.TopLeft, 82f, -8f, 280f, 28f);
        return row.Object.Add(new T
        {
            LabelCurrent = UIKit.Title(row, "", 34f).Aligned(Alignment.Left).At(Alignment.BottomLeft, 82f, 6f, 150f, 42f),
            LabelPlus = UIKit.Title(row, "", 34f).Tinted(Theme.Gain).Aligned(Alignment.Right).At(Alignment.Right, -22f, 0f, 130f, 42f),
            Animator = row.Object.Add(new Animator { Plan = Flash }),
        });
    }

    public void Setup(int current, int next)
    {
        foreach (var target in (Component[])[Transform, LabelCurrent, LabelPlus, LabelPlus.Transform])
            Tween.Kill(target);
        Transform.LocalScale = LabelPlus.Transform.LocalScale = Vector3.One;
        (_current, _delta) = (current, Math.Max(0, next - current));
        LabelCurrent.Value = current > 0 ? current.ToString() : "–"; // some abilities deal no damage
        LabelPlus.Value = "";
    }

    /// <summary>Previews the upgrade: the increase appears beside the value and counts up.</summary>
    public virtual void ToConfirm()
    {
        Animator.SetTrigger(ConfirmTrigger);
        if (_delta > 0)
            LabelPlus.TweenCounter(0, _delta, CountSeconds, "+{0}");
    }

    public void Apply() => Animator.SetTrigger(ApplyTrigger);

    /// <summary>Animates the confirmed upgrade: the increase shrinks to 0 while the value counts up by it.</summary>
    public virtual async Task Confirm()
    {
        if (_delta > 0)
            LabelPlus.TweenCounter(_delta, 0, CountSeconds, "+{0}");
        await Step.Until(LabelCurrent.TweenCounter(_current, _current + _delta, CountSeconds), ObjectLifetime.Of(this));
        LabelPlus.Value = "";
    }

    private static void Light(Animator animator, float strength, float t) =>
        animator.Get<Image>()!.Highlight = strength * MathF.Sin(t * MathF.PI);
}

/// <summary>A stat row of the upgrade confirmation.</summary>
public sealed class LobbyVehicleConfirmWindowStat : VehicleStatRow;
