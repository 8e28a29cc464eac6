using Grimtread.Client.UI;
using Grimtread.Client.UI.Buttons;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Controls;

namespace Grimtread.Client.Unplaced.Lobby;

/// <summary>A row of five stars to choose a rating with.</summary>
public sealed class RateUsWindowStars : Component
{
    private const int StarCount = 5;

    private int _litCount;

    public required IReadOnlyList<Button> Stars { get; init; }

    public static RateUsWindowStars Create(Transform parent)
    {
        var row = UIFactory.Box(parent, "stars");
        var stars = Enumerable.Range(0, StarCount)
            .Select(i => UIFactory.Art(row, "star").At(Alignment.Center, (i - 2) * 140f, 0f, 120f, 120f).Object.Add(new ButtonWidget()));
        return row.Object.Add(new RateUsWindowStars { Stars = [.. stars] });
    }

    /// <summary>A pressed star calls the handler with its number, counted from 1.</summary>
    public void ConfigureAction(Action<int> handler)
    {
        foreach (var (index, star) in Stars.Index())
            star.Clicked += () => handler(index + 1);
    }

    public void UpdateStars(int defaultCount, bool isClickActive)
    {
        _litCount = Math.Clamp(defaultCount, 0, Stars.Count);
        foreach (var (index, star) in Stars.Index())
            (star.IsEnabled, star.Get<Image>()!.Color) = (isClickActive, index < _litCount ? Theme.OwnVehicle : Theme.PanelEdge);
    }

    public int GetStarsCount() => _litCount;
}
