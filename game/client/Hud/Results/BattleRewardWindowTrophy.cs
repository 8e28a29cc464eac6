using Grimtread.Client.Hud.Effects;
using Grimtread.Client.Lobby.TrophyRoad;
using Grimtread.Client.Platform.Audio;
using Grimtread.Model;
using Grimtread.Model.Play;
using Grimtread.Model.Trophies;
using Vek.Core.Geometry;
using Vek.Engine.Objects;
using Vek.Engine.Routines;

namespace Grimtread.Client.Hud.Results;

/// <summary>The trophy-road bar of the reward window, with the next reward at its end. It celebrates every level gained.</summary>
public sealed class BattleRewardWindowTrophy : Component
{
    private const float SegmentSeconds = 0.6f;

    public required RewardProgressBar Progress;
    public required BattleRewardWindowParticles Particles;
    public required LobbyTrophyWindowItem Item;

    private TrophyRoadModule _before = null!;
    private TrophyRoadModule _after = null!;

    private static PlayConfigStorage Play => Application.Get<PlayConfigStorage>();

    public void Setup(int total, int gain)
    {
        (_before, _after) = (new TrophyRoadModule(total), new TrophyRoadModule(total + gain));
        Transform.LocalScale = Vector3.Zero;
        ShowStage(_before);
    }

    public Task Show(CancellationToken cancellation) => Transform.ScaleIn(0.5f).Finished(cancellation);

    public async Task Commit(CancellationToken cancellation)
    {
        await Particles.Launch(cancellation);
        for (var level = _before.Level; level < _after.Level; level++)
        {
            var stage = StageOf(level);
            ShowStage(stage);
            await Progress.Fill(stage.TrophiesMin, stage.TrophiesMax, stage.TrophiesMax, SegmentSeconds, cancellation);
            Sounds.Play(Sounds.Clips.UITrophyRoadNewLevel);
            Sounds.Play(Sounds.Clips.TrophyTicketPump);
            await Item.AnimateNewLevel();
            cancellation.ThrowIfCancellationRequested();
        }

        var last = StageOf(_after.Level);
        ShowStage(last);
        if (ShownTrophies(_after) > last.TrophiesMin)
            await Progress.Fill(last.TrophiesMin, ShownTrophies(_after), _after.TrophiesMax, SegmentSeconds, cancellation);
    }

    public void Skip()
    {
        Particles.Hide();
        Transform.LocalScale = Vector3.One;
        if (_after.Level > _before.Level)
            SkipToLastReward().Forget();
        else
            ShowStage(_after);
    }

    private async Task SkipToLastReward()
    {
        ShowStage(StageOf(_after.Level - 1));
        var animation = Item.AnimateNewLevel();
        Progress.Show(ShownTrophies(_after), _after.TrophiesMax);
        await animation;
        ShowStage(_after);
    }

    /// <summary>Returns where the fill of a level starts: at the old total in the old level, at the threshold in every later one.</summary>
    private TrophyRoadModule StageOf(int level) =>
        level == _before.Level ? _before : new TrophyRoadModule(Play.GetTrophyRoadConfig(level)?.Required ?? 0);

    // Beyond the last level the count goes on, but the bar is full.
    private static int ShownTrophies(TrophyRoadModule stage) => Math.Min(stage.TrophiesMin, stage.TrophiesMax);

    private void ShowStage(TrophyRoadModule stage)
    {
        Progress.Show(ShownTrophies(stage), stage.TrophiesMax);
        if (Play.GetTrophyRoadConfig(stage.Level + 1) is { } next)
            Item.Setup(next, null, stage.Level + 1);
    }
}
