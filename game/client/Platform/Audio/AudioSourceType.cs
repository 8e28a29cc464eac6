namespace Grimtread.Client.Platform.Audio;

/// <summary>The categories by which audio sources are muted.</summary>
public enum AudioSourceType
{
    UILobby = 0,
    UIBattle = 1,
    Tank = 2,
    Ammo = 3,
    Environment = 4,
    Emoji = 5,
}
