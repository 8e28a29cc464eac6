using Grimtread.Client.Hud.Minimap;
using Grimtread.Client.Hud.Modes;
using Grimtread.Client.UI;
using Vek.Engine.Drawing;
using Vek.Engine.Objects;
using Vek.Engine.UI;
using Vek.Engine.UI.Layout;

namespace Grimtread.Client.Hud.Sectors;

/// <summary>Builds the HUD of the control-sectors mode.</summary>
internal static class ControlSectorsTemplate
{
    private const int SectorCount = 5;
    private const int FlyingLetterCount = 3;
    private const float MarkerSize = 54f;

    public static SceneObject Build()
    {
        var root = UIKit.Layer(nameof(ControlSectorsWidget));
        var vignette = HudParts.Art(root, "hud-vignette", Theme.PanelDeep).Filling().AddGroup(0f);
        var score = root.Object.Add(
            new ControlSectorsScoreWidget { Ally = TeamScore(root, isAlly: true), Enemy = TeamScore(root, isAlly: false) });

        var strip = UIFactory.Box(root, "sectors").At(Alignment.Top, 0f, -108f, 0f, MarkerSize);
        strip.Object.Add(new HorizontalLayout
        {
            Spacing = ControlSectorsPointContainer.ElementWidth - MarkerSize, ChildAlignment = Alignment.Center,
        });
        var points = strip.Object.Add(
            new ControlSectorsPointContainer { Points = [.. Enumerable.Range(0, SectorCount).Select(place => Marker(strip, place))] });
        var minimap = UIKit.Group(root, "minimap").Object.Add(new MinimapContainer());
        root.Object.Add(new ControlSectorsCaptureEffectContainer
        {
            Points = points, Effects = [.. Enumerable.Range(0, FlyingLetterCount).Select(_ => FlyingLetter(root))],
        });

        var timer = HudParts.Label(root, "", Theme.Small, Theme.Ally).OverScene().At(Alignment.Top, -350f, -118f, 256f, 36f);
        return root.AsWindow(new ControlSectorsWidget
        {
            Minimap = minimap, Points = points, Score = score, RespawnTimer = timer, Vignette = vignette,
        });
    }

    public static SceneObject BuildScoreRow()
    {
        var row = HudParts.Element(nameof(ControlSectorsScoreItem), 380f, 52f);
        return row.Object.Add(new ControlSectorsScoreItem
        {
            BackgroundRegular = HudParts.Art(row, "strip").Filling().Object,
            BackgroundHero = HudParts.Art(row, "plate", Color.Lerp(Theme.PanelDeep, Theme.OwnVehicle, 0.35f)).Filling().Object,
            LabelPlace = HudParts.Title(row, "", Theme.Small).At(Alignment.Left, 10f, 0f, 44f, 44f),
            LabelName = HudParts.Label(row, "", Theme.Small).Aligned(Alignment.Left).Filling(60f, 0f, 100f, 0f),
            LabelScore = HudParts.Title(row, "", Theme.Medium).Aligned(Alignment.Right).At(Alignment.Right, -16f, 0f, 80f, 44f),
        }).Object;
    }

    private static TeamScoreItem TeamScore(RectTransform root, bool isAlly)
    {
        var (panel, fill, score) = ModeTemplates.TeamBar(root, isAlly);
        var modifier = HudParts.Label(fill.Rect, "", Theme.Small).OverScene().Filling(8f, -6f, 8f, -6f);
        modifier.Aligned(isAlly ? Alignment.Left : Alignment.Right);
        return panel.Object.Add(new TeamScoreItem { Fill = fill, LabelScore = score, LabelModifier = modifier });
    }

    private static ControlSectorsPointWidget Marker(RectTransform strip, int place)
    {
        var marker = HudParts.Art(strip, "panel").At(0f, 0f, MarkerSize, MarkerSize).Hidden().Rect.FadingOverHero();
        var (ally, enemy, _) = Plates(marker, ControlSectorsPointWidget.LetterOf(place));
        return marker.Object.Add(new ControlSectorsPointWidget { Place = place, ImageAlly = ally, ImageEnemy = enemy });
    }

    private static ControlSectorsCaptureEffect FlyingLetter(RectTransform root)
    {
        var letter = UIFactory.Box(root, "flying-letter").At(0f, 0f, MarkerSize, MarkerSize);
        var (ally, enemy, label) = Plates(letter, "");
        return letter.Object.Add(new ControlSectorsCaptureEffect
        {
            Label = label, Group = letter.AddGroup(0f), AllyLook = ally.Object, EnemyLook = enemy.Object,
        });
    }

    private static (Image Ally, Image Enemy, Text Label) Plates(RectTransform parent, string letter) => (
        HudParts.Art(parent, "plate-blue").Filling().Hidden(),
        HudParts.Art(parent, "plate-red").Filling().Hidden(),
        HudParts.Title(parent, letter, Theme.Medium).OverScene().Filling());
}
