using System.Collections;
using Grimtread.Client.Hud.Effects;
using Grimtread.Model;
using Vek.Core.Geometry;
using Vek.Core.Pools;
using Vek.Engine.Animation;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>A number that bounces out of a character and fades.</summary>
[CallbackOrder(HudOrder.AfterCamera)]
public sealed class DamageWidget : HudTracker, IPoolable
{
    private const float PeakScale = 1.4f;
    private const float RiseSpeed = 500f;
    private const float RowWidth = 220f;
    private const float RowHeight = 22f;

    public required Text Label;

    private float _progress;
    private float _height;

    /// <summary>The number's final offset from the character, in canvas units. It may be raised while the number shows.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>The area to keep free, in canvas units. It spans all offsets, or a bar would hop from number to number.</summary>
    public Rect Row
    {
        get
        {
            var center = Transform.Position / Transform.Scale.x;
            return new Rect(center.x - RowWidth / 2f, center.y + Offset.y - RowHeight / 2f, RowWidth, RowHeight);
        }
    }

    public enum VisualizationType
    {
        /// <summary>Damage that the hero deals.</summary>
        White = 0,

        /// <summary>Damage that the hero takes.</summary>
        Red = 1,

        /// <summary>Health that the hero regains.</summary>
        Green = 2,

        /// <summary>Damage that the hero deals out of stealth.</summary>
        Orange = 3,
    }

    /// <param name="offset">Where the number ends up, in canvas units from the character.</param>
    /// <param name="onFinished">Receives the widget when it has faded.</param>
    public void Animate(int damage, GameMode mode, VisualizationType type, Vector2 offset, Action<DamageWidget> onFinished)
    {
        Label.Value = HudText.Amount(Math.Abs(damage), mode);
        Label.Color = type switch
        {
            VisualizationType.White => Theme.TextStrong,
            VisualizationType.Red => Theme.Enemy,
            VisualizationType.Green => Theme.Gain,
            VisualizationType.Orange => Theme.Legendary,
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, "Unknown visualization type"),
        };
        (Offset, _height, _progress) = (offset, offset.y, 0f);
        StartRoutine(Bounce(onFinished));
    }

    void IPoolable.Enable()
    {
    }

    void IPoolable.Disable() => RemoveTrack();

    void IPoolable.Destroy()
    {
    }

    protected override void OnLateUpdate()
    {
        base.OnLateUpdate();
        _height = Math.Min(_height + RiseSpeed * FrameTime.Delta, Offset.y);
        Label.Rect.LocalScale = Vector3.One * (PeakScale * _progress);
        Label.Rect.AnchoredPosition = new Vector2(Offset.x, _height * _progress);
    }

    private IEnumerator Bounce(Action<DamageWidget> onFinished)
    {
        yield return Motion.Over(0.4f, Ease.OutBounce, t => _progress = t);
        yield return Wait.Seconds(0.1f);
        yield return Motion.Over(0.6f, Ease.InBack, t => Label.Alpha = Math.Min(1f - t, 1f));
        onFinished(this);
    }
}
