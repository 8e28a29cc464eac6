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

/// <summary>
/// The trophy-road bar of the reward window, with the next reward at its end. It celebrates every reward reached. Behind the last one, the
/// bar is full and counts all trophies.
/// </summary>
public sealed class BattleRewardWindowTrophy : Component
{
    private const float SegmentSeconds = 1f;

    public required RewardProgressBar Progress;
    public required BattleRewardWindowParticles Particles;
    public required LobbyTrophyWindowItem Item;

    /// <summary>Shown instead of the next reward when there is none.</summary>
    public required SceneObject EndSign;

    private TrophyRoadModule _before = null!;
    private TrophyRoadModule _after = null!;

    private static PlayConfigStorage Play => Application.Get<PlayConfigStorage>();

    /// <summary>Whether this battle reached a reward. The item then stays on it.</summary>
    private bool IsRewardReached => _after.Level > _before.Level;

    public void Setup(int total, int add, int bonus)
    {
        (_before, _after) = (new TrophyRoadModule(total), new TrophyRoadModule(total + add + bonus));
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
            await Fill(stage.TrophiesMin, stage.TrophiesMax, stage.TrophiesMax, cancellation);
            Sounds.Play(Sounds.Clips.UITrophyRoadNewLevel);
            Sounds.Play(Sounds.Clips.TrophyTicketPump);
            await Item.AnimateNewLevel();
            cancellation.ThrowIfCancellationRequested();
        }

        // A total exactly at a reward leaves the bar full.
        if (_after.TrophiesMin > 0)
        {
            var (from, span) = ProgressOf(StageOf(_after.Level));
            Progress.Show(from, span);
            await Fill(from, ProgressOf(_after).Trophies, span, cancellation);
        }

        if (!IsRewardReached)
            ShowStage(_after);
    }

    public void Skip()
    {
        Particles.Hide();
        Transform.LocalScale = Vector3.One;
        if (!IsRewardReached)
        {
            ShowStage(_after);
            return;
        }

        var reached = StageOf(_after.Level - 1);
        ShowStage(reached);
        Item.AnimateNewLevel().Forget();
        if (_after.TrophiesMin > 0)
            ShowProgress(_after);
        else
            Progress.Show(reached.TrophiesMax, reached.TrophiesMax);
    }

    private static (int Trophies, int? Span) ProgressOf(TrophyRoadModule stage) =>
        stage.IsMax ? (stage.Trophies, null) : (stage.TrophiesMin, stage.TrophiesMax);

    /// <summary>Returns where the fill of a level starts: at the old total in the old level, at the threshold in every later one.</summary>
    private TrophyRoadModule StageOf(int level) =>
        level == _before.Level ? _before : new TrophyRoadModule(Play.GetTrophyRoadConfig(level)?.Required ?? 0);

    private void ShowStage(TrophyRoadModule stage)
    {
        ShowProgress(stage);
        Item.Object.SetActive(!stage.IsMax);
        EndSign.SetActive(stage.IsMax);
        if (!stage.IsMax && Play.GetTrophyRoadConfig(stage.Level + 1) is { } next)
            Item.Setup(next, null, stage.Level + 1);
    }

    private void ShowProgress(TrophyRoadModule stage)
    {
        var (trophies, span) = ProgressOf(stage);
        Progress.Show(trophies, span);
    }

    private Task Fill(int from, int to, int? span, CancellationToken cancellation)
    {
        Sounds.Play(Sounds.Clips.TrophyAdd);
        return Progress.Fill(from, to, span, SegmentSeconds, cancellation);
    }
}
