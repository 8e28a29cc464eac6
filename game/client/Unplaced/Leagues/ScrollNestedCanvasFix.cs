/*
 * Looks up its scroll view once, on creation, so moving the object under another one later does
 * not redirect its drags. Without a scroll view the drags are dropped.
 */
using Vek.Engine.Objects;
using Vek.Engine.UI.Controls;
using Vek.Engine.UI.Pointers;

namespace Grimtread.Client.Unplaced.Leagues;

/// <summary>Passes drags on to the nearest scroll view above it.</summary>
public sealed class ScrollNestedCanvasFix : Component, IDragBegin, IDrag, IDragEnd
{
    private ScrollView? _scrollView;

    public void OnDragBegin(PointerEvent pointer) => _scrollView?.OnDragBegin(pointer);

    public void OnDrag(PointerEvent pointer) => _scrollView?.OnDrag(pointer);

    public void OnDragEnd(PointerEvent pointer) => _scrollView?.OnDragEnd(pointer);

    protected override void OnCreated() => _scrollView = Object.InParents<ScrollView>();
}
