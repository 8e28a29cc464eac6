using Grimtread.Client.Platform.Audio;
using Vek.Engine.Objects;

namespace Grimtread.Client.Lobby.Hangar;

/// <summary>Plays the sounds of the reward box's animation.</summary>
public sealed class LobbyBoxAudio : Component
{
    public void OnAnimationDropped() => Sounds.Play(Sounds.Clips.TrophyBoxDrop);
}
