using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.UI;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Vek.Engine.Objects;
using Vek.Engine.Routines;
using Vek.Engine.Templates;
using Vek.Engine.UI.Controls;
using Vek.Toolkit.Windows;

namespace Grimtread.Client.Hud.Results;

/// <summary>The scoreboard: allies and enemies in a column each, best first.</summary>
[Window(WindowItemType.Window)]
public sealed class BattleResultWindow : Window
{
    public required Button ButtonContinue;
    public required Transform ContainerAlly;
    public required Transform ContainerEnemy;
    public required BattleRewardWindowRibbon Ribbon;

    /// <summary>The headers of the points, a column that only the sector modes have.</summary>
    public required SceneObject[] PointsHeaders;

    private Action? _callback;

    public override void OnShow(IWindowArgs? args)
    {
        if (ReturnedFromStack)
            return;

        (var result, var resultType, _callback) = (BattleResultWindowArgument)args!;
        RejoinManager.Instance.SkipRejoin();
        BattleInterface.Disable();
        new SimpleClientAnalyticEvent("battle_result_shown").Launch();

        var showsPoints = result?.Value.GameMode.IsSectorMode() == true;
        Array.ForEach(PointsHeaders, header => header.SetActive(showsPoints));
        if (result != null)
            AddRows(result.Value, showsPoints);

        Ribbon.Setup(resultType);
        Animate(ObjectLifetime.Of(this)).Forget();
    }

    protected override void OnCreated() => ButtonContinue.Clicked += OnButtonContinue;

    private void AddRows(BattleResult result, bool showsPoints)
    {
        foreach (var score in (result.OpponentsResult ?? []).OrderByDescending(score => showsPoints ? score.Points : score.Kills))
        {
            if (result.Opponents?.FindLast(opponent => opponent.UserId == score.UserId) is not { } opponent)
                continue;

            var column = opponent.TeamIndex == LocalPlayer.Current.TeamIndex ? ContainerAlly : ContainerEnemy;
            ObjectTemplates.Create<BattleResultWindowItem>(column)?.Setup(opponent, score, showsPoints);
        }
    }

    private async Task Animate(CancellationToken cancellation)
    {
        await Step.Seconds(0.7f, cancellation);
        await Ribbon.Show(cancellation);
    }

    private void OnButtonContinue()
    {
        new SimpleClientAnalyticEvent("battle_result_hide").Launch();
        _callback?.Invoke();
    }
}
