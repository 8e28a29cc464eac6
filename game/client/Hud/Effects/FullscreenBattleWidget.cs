using System.Collections;
using Grimtread.Client.Session.MatchMaking;
using Vek.Core.Events;
using Vek.Engine.Animation;
using Vek.Engine.Drawing;
using Vek.Engine.UI;
using Vek.Simulation.Client;

namespace Grimtread.Client.Hud.Effects;

/// <summary>Flashes the edges of the screen when the hero's vehicle takes damage.</summary>
public sealed class FullscreenBattleWidget : WidgetEffect
{
    private const float SecondsIn = 0.05f;
    private const float SecondsOut = 0.3f;

    private static readonly Color Peak = Theme.Enemy.WithAlpha(0.3f);
    private static readonly Color Faded = Theme.Enemy.WithAlpha(0f);

    public required Image Flash;

    private readonly EventObserver<CharacterDamageEvent> _damageObserver = new();

    protected override void OnEnabled()
    {
        Flash.Object.SetActive(false);
        _damageObserver.Subscribe(OnDamage);
    }

    protected override void OnDisabled() => _damageObserver.Unsubscribe();

    protected override IEnumerator Play()
    {
        Flash.Object.SetActive(true);
        yield return Motion.Over(SecondsIn, Ease.OutQuad, t => Flash.Color = Color.Lerp(Faded, Peak, t));
        yield return Motion.Over(SecondsOut, Ease.OutSine, t => Flash.Color = Color.Lerp(Peak, Faded, t));
        Flash.Object.SetActive(false);
    }

    private void OnDamage(CharacterDamageEvent damage)
    {
        if (damage.VictimCharacter.IsHeroVehicle())
            Animate();
    }
}
