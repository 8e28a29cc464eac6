/*
 * Picks the clip for a vehicle, an emoji or an occasion by reading the registry behind
 * Sounds.Clips anew on each call, so it keeps no state of its own. Lookups by vehicle scan a list
 * through Find, and the other methods hand out a registry entry directly. Sounds.Clips throws when
 * no registry is available, so ShippedSounds.Register has to run before the first lookup. A null
 * result can go straight to the Play extension, which ignores null clips.
 */
using Grimtread.Model.Vehicles;
using Vek.Core.Registry;

namespace Grimtread.Client.Platform.Audio;

/// <summary>Looks sounds up by purpose, vehicle or emoji. A null result means silence.</summary>
public sealed class AudioClipFactory : BaseManager<AudioClipFactory>
{
    /// <summary>
    /// Only the hero's identifier matters: a match in EngineSounds wins, otherwise the common hero
    /// engine is used. With the shipped registry EngineSounds stays empty, so every hero gets
    /// "engine-hero" at 0.35.
    /// </summary>
    public AudioClipInfo? GetVehicleEngineClip(VehicleConfig.Identifier identifier, bool isHero) => isHero
        ? Find(Sounds.Clips.EngineSounds, identifier) ?? Sounds.Clips.VehicleEngineHeroCommon
        : Sounds.Clips.VehicleEngineEnemyCommon;

    public AudioClipInfo? GetAmmoShotClip(VehicleConfig.Identifier identifier) => Find(Sounds.Clips.VehicleShoots, identifier);

    /// <summary>
    /// Has no common fallback, unlike the hero engine: Boss is in no shipped ability entry, so this
    /// returns null for it.
    /// </summary>
    public AudioClipInfo? GetAbilityShotClip(VehicleConfig.Identifier identifier) => Find(Sounds.Clips.AbilitySounds, identifier);

    public AudioClipInfo? GetAmmoExplosionClip(VehicleConfig.Identifier identifier) => Find(Sounds.Clips.VehicleTypeExplosion, identifier);

    /// <summary>All ammunition types share one hit sound.</summary>
    public AudioClipInfo? GetAmmoHitClip<TAmmoType>(TAmmoType ammoType) => Sounds.Clips.AmmoHitCommon;

    /// <summary>
    /// Keys must match exactly, including case, and the first match wins. An unknown key yields
    /// null through the conditional access instead of throwing.
    /// </summary>
    public AudioClipInfo? GetEmojiClip(string? key) => Sounds.Clips.Emoji.FirstOrDefault(sound => sound.Key == key)?.Clip;

    public AudioClipInfo? GetForestVehicleEnterClip() => Sounds.Clips.ForestVehicleEnter;

    public AudioClipInfo? GetBattleStartedClip() => Sounds.Clips.BattleStarted;

    public AudioClipInfo? GetTimerTickClip() => Sounds.Clips.TimerTick;

    public AudioClipInfo? GetLoseFanfareClip() => Sounds.Clips.LoseFanfare;

    public AudioClipInfo? GetWinFanfareClip() => Sounds.Clips.WinFanfare;

    public AudioClipInfo? GetButtonClickClip() => Sounds.Clips.ButtonClick;

    public AudioClipInfo? GetCloseButtonClickClip() => Sounds.Clips.CloseButtonClick;

    public AudioClipInfo? GetDecrementResourceClip() => Sounds.Clips.DecrementCoins;

    public AudioClipInfo? GetCheckPointClip() => Sounds.Clips.CheckPoint;

    public AudioClipInfo? GetPopupWindowShowClip() => Sounds.Clips.PopupWindowShow;

    public AudioClipInfo? GetOpenNewTankClip() => Sounds.Clips.OpenNewTank;

    public AudioClipInfo? GetMetalClip() => Sounds.Clips.DestroyMetal;

    public AudioClipInfo? GetWoodClip() => Sounds.Clips.DestroyWood;

    public AudioClipInfo? GetStoneClip() => Sounds.Clips.DestroyStone;

    /// <summary>
    /// Entries are tried in list order, so if a vehicle stood in two of them the earlier one would
    /// decide.
    /// </summary>
    private static AudioClipInfo? Find(IReadOnlyList<AudioClipsSettings.VehiclesSounds> sounds, VehicleConfig.Identifier identifier)
    {
        for (var i = 0; i < sounds.Count; i++)
        {
            // IndexOf gives -1 for an absent vehicle and 0 for the first one listed, hence the
            // comparison with zero inclusive.
            if (Array.IndexOf(sounds[i].Vehicles, identifier) >= 0)
                return sounds[i].Clip;
        }

        return null;
    }
}
