using Grimtread.Client.Hud.Effects;
using Grimtread.Client.UI;
using Grimtread.Model.Battle;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Results;

/// <summary>The ribbon that names the battle's result, or the hero's place in a battle royal.</summary>
public sealed class BattleRewardWindowRibbon : Component
{
    private const float GlowAlpha = 0.4f;

    public required Image Cloth;
    public required Text Label;
    public required Image Glow;
    public required ParticleSystem[] Confetti;

    private bool _isVictory;

    public static (string Key, Color Color) LookOf(BattleResultType result) => result switch
    {
        BattleResultType.Defeat => ("[ui_battle_reward_defeat]", Theme.Enemy),
        BattleResultType.Draw => ("[ui_battle_reward_draw]", Theme.TextQuiet),
        _ => ("[ui_battle_reward_victory]", Theme.OwnVehicle),
    };

    public void Setup(BattleResultType result)
    {
        (var key, Cloth.Color) = LookOf(result);
        _isVictory = result == BattleResultType.Victory;
        Glow.Color = Cloth.Color.WithAlpha(0f);
        Label.Value = Localization.Get(key);
        Label.IsUpperCase = true;
        Cloth.Rect.LocalScale = new Vector3(0f, 1f, 1f);
        Label.Rect.LocalScale = Vector3.Zero;
    }

    public void Setup(BattleResultType result, int place)
    {
        Setup(result);
        Label.Value = Localization.Get("[ui_battle_royal_window_place]", place);
        Label.IsUpperCase = false;
    }

    public async Task Show(CancellationToken cancellation)
    {
        Glow.TweenAlpha(GlowAlpha, 0.5f);
        if (_isVictory)
            Array.ForEach(Confetti, static confetti => confetti.Play());

        await Cloth.Rect.ScaleIn(0.3f).Finished(cancellation);
        await Label.Rect.ScaleIn(0.25f).Finished(cancellation);
    }

    public void Skip() => Cloth.Rect.LocalScale = Label.Rect.LocalScale = Vector3.One;
}
