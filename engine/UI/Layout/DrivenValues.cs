namespace Vek.Engine.UI.Layout;

/// <summary>Values of a rectangle that a layout sets.</summary>
[Flags]
public enum DrivenValues
{
    None = 0,
    AnchoredPosition = 1,
    Anchors = 2,
    Pivot = 4,
    Width = 8,
    Height = 16
}
