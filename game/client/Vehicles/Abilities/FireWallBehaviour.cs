/*
 * Fits a strip of flames, scorched ground and outline to the filled part of an attack zone, and
 * lets it burn out when the zone ends. OnCreated stores the authored emission rates and ground
 * colour, from which each Setup starts afresh on a reused view. Die only starts BurnOut, which
 * calls the base Die once the fade is over.
 */
using System.Collections;
using Grimtread.Client.Art.Effects;
using Grimtread.Client.Platform.Audio;
using Grimtread.Client.Vehicles.Projectiles;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Hosting;
using Vek.Engine.Objects;
using Vek.Engine.Sound;
using Vek.Simulation.Ammunition;
using Vek.Simulation.Client;
using Vek.Toolkit.Battle;
using Vek.Toolkit.Effects;

namespace Grimtread.Client.Vehicles.Abilities;

/// <summary>The view of a fire wall: a strip of burning ground that ends at the first obstacle.</summary>
public sealed class FireWallBehaviour : AttackZoneBehaviour
{
    private const float BurnOutSeconds = 4f;
    private const float MinEmissionRatio = 0.35f;

    /// <summary>The flames, which emit upward from a box that lies along their local y axis.</summary>
    public ParticleGroup Flames = null!;

    public Renderer BurnedUnderlay = null!;

    /// <summary>The team-coloured outline, shown while the wall deals damage.</summary>
    public SceneObject Outline = null!;

    public AmmoTeamColorizer Colorizer = null!;
    public AudioSource Source = null!;
    public AudioClipInfo Sound = null!;

    private float[] _defaultRates = [];
    private Color _burnedColor;

    public override void Setup(ICharacterBehaviour owner, Ammo ammo)
    {
        base.Setup(owner, ammo);
        Colorizer.Setup(owner);
        SetVisualFillRatio(AttackZone.FillRatio);
        // Undoes the alpha that an earlier burn-out left on the material.
        BurnedUnderlay.Material!.Color = _burnedColor;
        Outline.SetActive(true);
        Flames.Play();
        Source.Play(Sound, isLoop: true);
    }

    public override void Die() => StartRoutine(BurnOut());

    protected override void OnCreated()
    {
        _defaultRates = [.. Flames.Systems.Select(system => system.Rate)];
        _burnedColor = BurnedUnderlay.Material!.Color;
    }

    private void SetVisualFillRatio(float fill)
    {
        var size = AttackZone.AttackZoneConfig.Size;
        // A zone 10 long that is half filled gives 10 * 0.5 * 0.99 = 4.95.
        var (length, width) = (size.x * fill * 0.99f, size.y);
        BurnedUnderlay.Transform.LocalScale = Outline.Transform.LocalScale = new Vector3(width, 1f, length);
        for (var i = 0; i < _defaultRates.Length; i++)
        {
            var system = Flames.Systems[i];
            system.SetShapeScale(new Vector3(width * 0.75f, length, 0f));
            // The box is centred on its position, so half a length back makes it run from 0 to
            // -length along local y.
            system.SetShapePosition(new Vector3(0f, -length / 2f, 0f));
            // Scales the stored rate, not the current one, so repeated setups don't compound. A
            // fill of 0.2 still emits at 0.35 of the rate.
            system.SetEmissionRateOverTime(_defaultRates[i] * MathF.Max(MinEmissionRatio, fill));
        }
    }

    private IEnumerator BurnOut()
    {
        Flames.Stop();
        Outline.SetActive(false);
        var volume = Source.Volume;
        for (var left = 1f; left > 0f; left -= FrameTime.Delta / BurnOutSeconds)
        {
            BurnedUnderlay.Material!.Color = _burnedColor.WithAlpha(_burnedColor.A * left);
            // The cube makes the sound fade faster than the ground: halfway, alpha is at 50% and
            // volume at 12.5%.
            Source.Volume = volume * left * left * left;
            yield return null;
        }

        base.Die();
    }
}
