/*
 * Builds the audio registry in code and offers it to the resource store, from where
 * AudioClipsSettings is meant to be obtained. Register must run at start-up, since Sounds.Clips
 * throws while there is no registry. Create fills the settings object, using Clip to pair each
 * sound file with its volume factor. The vehicle identifiers come from the static using, which
 * lets the tables name them without a prefix.
 */
using Grimtread.Client.Art.Registries;
using Vek.Engine.Sound;
using Vek.Engine.Storage;
using static Grimtread.Model.Vehicles.VehicleConfig.Identifier;

namespace Grimtread.Client.Platform.Audio;

/// <summary>The audio registry as the game ships it. Names are files in content/sounds.</summary>
public static class ShippedSounds
{
    /// <summary>
    /// Hands over Create itself rather than its result, so the store decides when the clips are
    /// loaded. EmojiRegistry.Instance has to exist by then, because Create reads its keys. The path
    /// is put together from the members of AudioClipsSettings, so the key follows the settings
    /// class.
    /// </summary>
    public static void Register() => ResourceStore.Register($"{AudioClipsSettings.LoadingPath}/{AudioClipsSettings.Name}", Create);

    /// <summary>
    /// The volume is a factor, not the final loudness: 0.9 with a global effects factor of 0.5
    /// plays at 0.45. Each call makes its own AudioClipInfo, so one file can serve several purposes
    /// at different volumes, as "throw" does at 0.7 and 0.9.
    /// </summary>
    private static AudioClipInfo Clip(string name, float volume) => new(AudioClip.Load(name), volume);

    /// <summary>
    /// In the vehicle tables the first entry naming a vehicle wins, so list each vehicle once per
    /// table. One that is left out is silent: TankMedium02, for example, has a shot and an ability
    /// sound but no explosion. EngineSounds is not set, which sends every hero to
    /// VehicleEngineHeroCommon. The emoji entries are copied from the registry's keys at the time
    /// of this call, one per key and all with the same file, so emoji added to the registry later
    /// get no sound.
    /// </summary>
    private static AudioClipsSettings Create() => new()
    {
        BattleTankHits = [Clip("hit-metal-1", 0.7f), Clip("hit-metal-2", 0.7f), Clip("hit-metal-3", 0.7f)],
        VehicleShoots =
        [
            new(Clip("shot-heavy", 0.9f), TankHeavy01, Sniper, Boss),
            new(Clip("shot-superheavy", 1f), TankHeavy04),
            new(Clip("shot-cannon", 0.8f), TankMedium01, TankMedium02, TankHeavy02),
            new(Clip("shot-light", 0.8f), JeepJumper, TankLight02, TankLight03),
            new(Clip("shot-machine-gun", 0.5f), JeepMachineGun),
            new(Clip("shot-artillery", 0.9f), Arty01, Arty02),
            new(Clip("shot-flame", 0.5f), TankFire),
            new(Clip("shot-rocket", 0.6f), AntiAircraft, MLRS),
            new(Clip("shot-torpedo", 0.8f), JeepRocket),
            new(Clip("shot-acid", 0.5f), TankAcid),
            new(Clip("shot-tesla", 0.8f), Electric),
        ],
        AbilitySounds =
        [
            new(Clip("dash", 0.9f), TankHeavy01),
            new(Clip("leap", 0.9f), JeepJumper),
            new(Clip("shot-heavy", 1f), TankMedium01, TankHeavy02),
            new(Clip("shot-superheavy", 1f), TankHeavy04),
            new(Clip("throw", 0.7f), JeepMachineGun, TankMedium02),
            new(Clip("throw", 0.9f), Arty01, Arty02, TankAcid, MLRS, TankLight02, TankLight03),
            new(Clip("rocket-salvo", 0.9f), AntiAircraft),
            new(Clip("shot-torpedo", 1f), JeepRocket),
            new(Clip("lightning", 0.9f), Electric),
            new(Clip("shot-flame", 0.9f), TankFire),
            new(Clip("stealth", 0.8f), Sniper),
        ],
        VehicleTypeExplosion =
        [
            new(Clip("explosion-large", 0.8f), Arty01, Arty02, JeepRocket, TankHeavy04),
            new(Clip("explosion-small", 0.6f), AntiAircraft, MLRS, TankHeavy01, TankMedium01, Sniper, Boss),
        ],
        Emoji = [.. EmojiRegistry.Instance!.Emojis.Keys.Select(key => new AudioClipsSettings.EmojiSound(key, Clip("emoji", 0.7f)))],
        EffectNoAmmo = Clip("shot-empty", 0.6f),
        EffectHealing = Clip("healing", 0.6f),
        VehicleEngineEnemyCommon = Clip("engine-other", 0.3f),
        VehicleEngineHeroCommon = Clip("engine-hero", 0.35f),
        VehicleDeathSound = Clip("explosion-vehicle", 1f),
        AmmoHitCommon = Clip("hit-shell", 0.6f),
        ControlPointCaptured = Clip("point-captured", 0.8f),
        ControlPointLost = Clip("point-lost", 0.8f),
        ForestVehicleEnter = Clip("forest-enter", 0.6f),
        ResourceCollected = Clip("trophy-add", 0.8f),
        ResourceDrop = Clip("box-drop", 0.3f),
        ResourceSpawn = Clip("trophy-appear", 0.25f),
        BattleAmbient = Clip("music-battle", 0.45f),
        BattleStarted = Clip("battle-start", 0.8f),
        TimerTick = Clip("timer-tick", 0.7f),
        LoseFanfare = Clip("lose", 0.8f),
        WinFanfare = Clip("win", 0.8f),
        CheckPoint = Clip("check-point", 0.8f),
        DestroyMetal = Clip("destroy-metal", 0.8f),
        DestroyWood = Clip("destroy-wood", 0.8f),
        DestroyStone = Clip("destroy-stone", 0.8f),
        EmojiButton = Clip("button-click", 0.7f),
        UIWaveStart = Clip("wave-start", 0.8f),
        UIWaveEnd = Clip("wave-end", 0.8f),
        LobbyAmbientSound = Clip("music-lobby", 0.5f),
        ButtonClick = Clip("button-click", 0.7f),
        CloseButtonClick = Clip("button-close", 0.7f),
        PopupWindowShow = Clip("popup-show", 0.6f),
        DecrementCoins = Clip("coins-count", 0.7f),
        OpenNewTank = Clip("unlock-vehicle", 0.9f),
        TrophyAppear = Clip("trophy-appear", 0.35f),
        TrophyAdd = Clip("trophy-add", 0.7f),
        TrophyTicketFly = Clip("trophy-fly", 0.7f),
        TrophyTicketPump = Clip("trophy-pump", 0.6f),
        TrophyStarFly = Clip("star-fly", 0.3f),
        TrophyBoxDrop = Clip("box-drop", 0.9f),
        TrophyBoxOpen = Clip("box-open", 0.9f),
        UITrophyRoadFill = Clip("road-fill", 0.5f),
        UITrophyRoadNewLevel = Clip("road-level", 0.8f),
        UITrophyRoadGold = Clip("road-gold", 0.8f),
        UITrophyRoadClick = Clip("road-click", 0.8f),
        UIUpgradeToConfirm = Clip("upgrade-confirm", 0.7f),
        UIUpgradeApply = Clip("upgrade-apply", 0.8f),
        UIUpgradePresentation = Clip("upgrade-apply", 0.8f),
        UIUnlockSkin = Clip("unlock-skin", 0.8f),
        UIUnlockVehicle = Clip("unlock-vehicle", 0.9f),
    };
}
