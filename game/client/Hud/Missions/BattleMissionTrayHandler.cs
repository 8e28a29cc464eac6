using Grimtread.Client.Hud.Controls;
using Grimtread.Client.Lobby.Missions;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.UI;
using Vek.Engine.UI.Pointers;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Missions;

/// <summary>Shows the full mission cards while the tray is held.</summary>
public sealed class BattleMissionTrayHandler : BattlePointerHandler
{
    private const float AnimationSeconds = 0.25f;

    public required CanvasGroup FullCards;

    private MissionBattleCardTray[] _trayCards = [];

    public void Configurate(MissionBattleCardTray[] trayCards) => _trayCards = trayCards;

    public override void OnPointerDown(PointerEvent pointer)
    {
        if (_trayCards.Length == 0 || IsHaveLock)
            return;

        base.OnPointerDown(pointer);
        Object.InParents<Window>()?.Transform.SetAsLastSibling();
        Animate(1f, Ease.OutBack);
    }

    public override void OnPointerUp(PointerEvent pointer)
    {
        if (!IsCurLocker)
            return;

        base.OnPointerUp(pointer);
        Animate(0f, Ease.OutQuad);
    }

    protected override void OnCreated() => (FullCards.Alpha, FullCards.Transform.LocalScale) = (0f, Vector3.Zero);

    private void Animate(float openness, EaseFunction ease)
    {
        FullCards.Transform.TweenScale(openness, AnimationSeconds).Ease(ease);
        FullCards.TweenAlpha(openness, AnimationSeconds);
        foreach (var card in _trayCards)
            card.AnimateCardShow(openness == 0f, AnimationSeconds);
    }
}
