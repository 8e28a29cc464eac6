using Vek.Engine.Animation;
using Vek.Engine.Cameras;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

/// <summary>Covers the battlefield behind the result and reward windows.</summary>
[Window(WindowItemType.Widget)]
public sealed class BattleRewardBackground : Window
{
    public required CanvasGroup Group;

    private Camera? _coveredCamera;
    private uint _coveredLayers;

    public override void OnShow(IWindowArgs? args)
    {
        // It was preloaded at the start of the battle, below every widget that was opened later.
        Transform.SetAsLastSibling();
        Group.Alpha = 0f;
        Group.TweenAlpha(1f, 1f).OnComplete(StopDrawingBattlefield);
    }

    protected override void OnDisabled()
    {
        Tween.Kill(Group);
        _coveredCamera?.Layers = _coveredLayers;
        _coveredCamera = null;
    }

    private void StopDrawingBattlefield()
    {
        if (_coveredCamera == null && Camera.Main is { } camera)
            (_coveredCamera, _coveredLayers, camera.Layers) = (camera, camera.Layers, 0);
    }
}
