using Grimtread.Model;
using Grimtread.Model.Battle.ControlPoints;
using Grimtread.Model.Play;
using Vek.Engine.Objects;
using Vek.Engine.UI;

namespace Grimtread.Client.Hud.Sectors;

/// <summary>One team's score bar, which never goes down, with the score modifier that its sectors earn.</summary>
public sealed class TeamScoreItem : Component
{
    public required Text LabelScore;
    public required Text LabelModifier;
    public required Image Fill;

    private int _teamIndex = -1;
    private int _score;
    private int _ownedPoints = -1;

    /// <summary>The battle's control points.</summary>
    public IReadOnlyList<ControlPoint> ControlPoints { get; internal set; } = [];

    public void Setup(int score, int teamIndex)
    {
        _teamIndex = teamIndex;
        if (score <= _score)
            return;

        _score = score;
        var scoreForWin = PlayConfigStorage.PlayConfig.Mode.ScoreForWin;
        LabelScore.Value = HudText.Number(HudText.Percent(score, scoreForWin));
        Fill.FillAmount = Math.Min((float)score / scoreForWin, 1f);
    }

    protected override void OnUpdate()
    {
        var owned = 0;
        for (var i = 0; i < ControlPoints.Count; i++)
            owned += ControlPoints[i].OwnerTeamIndex == _teamIndex ? 1 : 0;

        if (owned != _ownedPoints)
            LabelModifier.Value = Application.Get<PlayConfigStorage>().GetScoreModifier(_ownedPoints = owned)?.Text ?? "";
    }
}
