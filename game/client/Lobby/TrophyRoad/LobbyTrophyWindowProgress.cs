/*
 * Draws the trophy road as one long bar whose markers line up with the cards above it. Setup
 * places the track and creates the markers; it must run before ReDraw or the animations, which
 * need the card width that it stores. ReDraw sets the fill, counter and markers at once, while
 * AnimateFill and AnimateReach replay the progress level by level. FillWidth turns a level and a
 * fraction into a length for the track, the markers and the fill alike, so they share one scale.
 */
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Lobby.TrophyRoad;

/// <summary>The long bar below the road's cards, with a marker for each level and the player's trophies at the end of the fill.</summary>
public sealed class LobbyTrophyWindowProgress : Component
{
    // The stretch before the first marker, which stands for level 0.
    private const float LeadIn = 270f;
    private const float Height = 30f;

    private readonly List<LobbyTrophyWindowProgressItem> _items = [];
    private float _elementWidth;
    /// <summary>
    /// The count from which the next counter animation starts.
    /// </summary>
    private int _trophies;

    public required RectTransform Progress { get; init; }

    public required Transform Markers { get; init; }

    public required Transform ContainerPointer { get; init; }

    public required Text LabelCounter { get; init; }

    public required SceneObject ParticleFill { get; init; }

    public static LobbyTrophyWindowProgress Create(Transform parent)
    {
        var track = UIKit.Decor(parent, "bar-track").Rect;
        // Setup positions the track itself, so the parent's layout has to leave it alone.
        track.Object.Add(new LayoutElement { IsIgnored = true });
        var fill = UIKit.Decor(track, "bar-gold").Rect;
        fill.Place(Alignment.Left, 0f, 0f, 0f, Height - 6f);
        // The pointer hangs on the right end of the fill, so it travels along when the width
        // changes.
        var pointer = UIKit.Decor(fill, "pill").At(Alignment.Right, 80f, -92f, 160f, 68f).Rect;
        UIKit.Icon(pointer, "chevron").Tinted(Theme.OwnVehicle).At(Alignment.Top, 0f, 28f, 28f, 28f);
        UIKit.Icon(pointer, "trophy").At(Alignment.Left, 18f, 0f, 42f, 42f);
        return track.Object.Add(new LobbyTrophyWindowProgress
        {
            Progress = fill,
            ContainerPointer = pointer,
            LabelCounter = UIKit.Title(pointer, "").Filling(62f, 6f, 16f, 6f),
            ParticleFill = UIParticles.Sparkles(fill, 24f, 40f, rate: 40f).At(Alignment.Right, 0f, 0f, 0f, 0f).Object,
            Markers = UIKit.Group(track, "markers"),
        });
    }

    /// <summary>Puts one marker below the centre of each card.</summary>
    public void Setup(float elementWidth, float leftOffset)
    {
        _elementWidth = elementWidth;
        var road = LobbyData.Play.TrophyRoad;
        // Marker 1 stands LeadIn to the right of the track's start, so the track begins that much
        // before the first card's centre. With an offset of 300 and cards 340 wide, it starts at
        // 200, and the marker lands at 470, the centre of the card.
        var left = leftOffset + elementWidth / 2f - LeadIn;
        ((RectTransform)Transform).Place(Alignment.BottomLeft, left, 136f, FillWidth(road.Count, 0f), Height);
        foreach (var (index, level) in road.Index())
        {
            var marker = ObjectTemplates.Create<LobbyTrophyWindowProgressItem>(Markers)!;
            ((RectTransform)marker.Transform).AnchoredPosition = new Vector2(FillWidth(index + 1, 0f), 0f);
            marker.Setup(index + 1, level.Required);
            _items.Add(marker);
        }
    }

    public void ReDraw(int min, int max, int level, int trophies, bool isMax)
    {
        _trophies = trophies;
        ParticleFill.SetActive(false);
        // At the last level the track ends with its marker, so a fraction on top would push the
        // fill past the end.
        Progress.Width = FillWidth(level, isMax ? 0f : TrophyRoadMath.GetFactor(min, max));
        LabelCounter.Value = trophies.ToString();
        _items.ForEach(marker => marker.ReDraw(level));
    }

    /// <summary>Animates the bar and the trophy count up to a fraction of the given level.</summary>
    public async Task AnimateFill(int level, float factor, float time, EaseFunction ease)
    {
        var (from, to) = (TrophyRoadMath.GetRequired(level), TrophyRoadMath.GetRequired(level + 1));
        // Halfway from 100 to 150 trophies gives 125. The small addition keeps float error from
        // cutting a whole number down by one, and Math.Max keeps the counter from running
        // backwards.
        var next = Math.Max(_trophies, (int)(factor * Math.Abs(to - from) + from + 0.001f));
        ParticleFill.SetActive(true);
        // The counter is not awaited; it shares time and ease with the width below, so both end
        // together.
        LabelCounter.TweenCounter(_trophies, next, time).Ease(ease);
        await Step.Until(Progress.TweenWidth(FillWidth(level, factor), time).Ease(ease), ObjectLifetime.Of(this));
        _trophies = next;
        ParticleFill.SetActive(false);
    }

    /// <summary>Animates the trophy count alone, as behind the last level, where the bar is full.</summary>
    public Task AnimateCounter(int trophies, float time, EaseFunction ease) =>
        Step.Until(LabelCounter.TweenCounter(_trophies, trophies, time).Ease(ease), ObjectLifetime.Of(this));

    public Task AnimateReach(int level)
    {
        // The pointer's pulse runs beside the marker's animation, and only the latter is returned
        // to await. A level without a marker gives a completed task.
        new Sequence(ContainerPointer)
            .Append(ContainerPointer.TweenScale(1.1f, 0.1f))
            .Append(ContainerPointer.TweenScale(1f, 0.1f))
            .Ease(Ease.InSine);
        return _items.Find(marker => marker.Level == level)?.AnimateNewLevel() ?? Task.CompletedTask;
    }

    /// <summary>
    /// With cards 340 wide, level 0 at one half gives 135, level 1 at zero gives 270, and level 3
    /// at one half gives 270 + 2.5 * 340 = 1120. A full level 0 equals an empty level 1, so the
    /// fill does not jump between levels.
    /// </summary>
    private float FillWidth(int level, float factor) => level <= 0 ? LeadIn * factor : LeadIn + (level - 1 + factor) * _elementWidth;
}
