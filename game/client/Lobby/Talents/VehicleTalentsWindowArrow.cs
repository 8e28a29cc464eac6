using Grimtread.Client.UI;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.Talents;

/// <summary>The line from a talent to one that it unlocks. It lights up when its source has all its points.</summary>
public sealed class VehicleTalentsWindowArrow : Component
{
    private const float Width = 16f;

    // A junction's value chooses the side of the arrow head: above this is right, below is left.
    private const float HeadThreshold = 0.1f;

    private VehicleTalentsWindowItem? _from;

    public required Image Line { get; init; }

    public required Image HeadLeft { get; init; }

    public required Image HeadRight { get; init; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("arrow").At(Alignment.Center, 0f, 0f, 0f, Width);
        return root.Object.Add(new VehicleTalentsWindowArrow
        {
            Line = UIKit.Decor(root, "line").Filling(),
            HeadLeft = UIKit.Icon(root, "dot").At(Alignment.Right, 14f, 6f, 28f, 28f),
            HeadRight = UIKit.Icon(root, "dot").At(Alignment.Right, 14f, -6f, 28f, 28f),
        }).Object;
    }

    public void Setup(VehicleTalentsWindowItem from, VehicleTalentsWindowItem to)
    {
        _from = from;
        HeadLeft.Object.SetActive(to is { IsJunction: true, Talent.Value: < HeadThreshold });
        HeadRight.Object.SetActive(to is { IsJunction: true, Talent.Value: > HeadThreshold });

        // The cells are fixed in the grid, so the line is placed once, in canvas units.
        var start = Transform.Parent!.InverseTransformPoint(from.Center.Position);
        var delta = Transform.Parent.InverseTransformPoint(to.Center.Position) - start;
        ((RectTransform)Transform).Width = delta.Length;
        Transform.LocalPosition = start + delta / 2f;
        Transform.LocalEulerAngles = new Vector3(0f, 0f, MathF.Atan2(delta.y, delta.x) * Vector2.Rad2Deg);
    }

    public void Refresh()
    {
        var source = _from is { IsJunction: true, PreviousItem: { } previous } ? previous : _from;
        Line.Color = HeadLeft.Color = HeadRight.Color = source?.IsTacked() == true ? Theme.OwnVehicle : Theme.PanelEdge;
    }
}
