using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Unplaced.Layout;

/// <summary>Rebuilds its own layout whenever the width of another rectangle changes.</summary>
public sealed class ResizeByTarget : Component
{
    private float _prevTargetSize;

    public required RectTransform Target { get; init; }

    protected override void OnUpdate()
    {
        if (Target.Width == _prevTargetSize)
            return;

        LayoutQueue.RebuildNow((RectTransform)Transform);
        _prevTargetSize = Target.Width;
    }
}
