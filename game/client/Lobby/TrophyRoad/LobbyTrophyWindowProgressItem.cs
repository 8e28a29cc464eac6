/*
 * Draws one level's disc on the long bar, gold once the level is reached and dark before. Setup
 * fixes the level and its trophy count, and has to run before ReDraw, which compares that level
 * with the player's. AnimateNewLevel turns the marker gold with a burst, without such a
 * comparison.
 */
using Grimtread.Client.UI;
using Grimtread.Client.UI.Effects;
using Vek.Core.Geometry;
using Vek.Engine.Animation;
using Vek.Engine.Objects;
using Vek.Engine.Particles;
using Vek.Engine.Routines;
using Vek.Engine.UI;

namespace Grimtread.Client.Lobby.TrophyRoad;

/// <summary>A level's marker on the long bar, with the trophies that it requires.</summary>
public sealed class LobbyTrophyWindowProgressItem : Component
{
    public required Text Label { get; init; }

    public required SceneObject BackgroundEnabled { get; init; }

    public required SceneObject BackgroundDisabled { get; init; }

    /// <summary>The sign that the first level shows instead of the label.</summary>
    public required Image ObjectFirstElement { get; init; }

    public required ParticleSystem EffectNewLevel { get; init; }

    /// <summary>
    /// Counted from 1. The bar also finds the marker to animate by this number.
    /// </summary>
    public int Level { get; private set; }

    public static SceneObject Build()
    {
        var root = UIKit.Layer("marker").At(Alignment.Left, 0f, 0f, 78f, 78f);
        return root.Object.Add(new LobbyTrophyWindowProgressItem
        {
            BackgroundEnabled = UIKit.Decor(root, "disc-gold").Filling().Object,
            BackgroundDisabled = UIKit.Decor(root, "disc-dark").Filling().Object,
            ObjectFirstElement = UIKit.Icon(root, "flag").Filling(20f),
            Label = UIKit.Title(root, "", 28f).Filling(10f),
            EffectNewLevel = UIParticles.Burst(root, 110f),
        }).Object;
    }

    /// <summary>
    /// The label and the flag fill the same disc, so exactly one of them is shown for levels from 1
    /// up.
    /// </summary>
    public void Setup(int level, int trophies)
    {
        Level = level;
        Label.Value = trophies.ToString();
        Label.Object.SetActive(level > 1);
        ObjectFirstElement.Object.SetActive(level == 1);
    }

    /// <summary>
    /// Reaching the level is enough: at level 4, markers 1 to 4 are gold and 5 is dark.
    /// </summary>
    public void ReDraw(int currentLevel) => UpdateState(currentLevel >= Level);

    /// <summary>
    /// Colours the label and the flag together, so the hidden one needs no special case.
    /// </summary>
    public void UpdateState(bool isEnabled)
    {
        BackgroundEnabled.SetActive(isEnabled);
        BackgroundDisabled.SetActive(!isEnabled);
        Label.Color = ObjectFirstElement.Color = isEnabled ? Theme.TextOnBright : Theme.TextQuiet;
    }

    /// <summary>
    /// The caller vouches that the level is reached; the next ReDraw decides again from the
    /// player's level.
    /// </summary>
    public Task AnimateNewLevel()
    {
        EffectNewLevel.Play();
        UpdateState(true);
        return Step.Until(Transform.TweenPunchScale(Vector3.One * 0.5f, 0.3f), ObjectLifetime.Of(this));
    }
}
