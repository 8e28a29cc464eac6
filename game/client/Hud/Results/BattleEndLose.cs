using Grimtread.Client.Platform.Audio;

namespace Grimtread.Client.Hud.Results;

/// <summary>The round-end sequence of a defeat.</summary>
public sealed class BattleEndLose : BattleEndVictory
{
    protected override AudioClipInfo? Fanfare => Sounds.Clips.LoseFanfare;
}
