using Grimtread.Client.UI;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Toolkit.Diagnostics;

namespace Grimtread.Client.Developer;

/// <summary>Registers the developer's windows and builds the network overlay.</summary>
public static class DeveloperTemplates
{
    /// <summary>The order of canvases that are drawn over all windows.</summary>
    internal const int OverlayOrder = 1000;

    private const long CautionRttMilliseconds = 160;
    private const long CautionBytesPerTick = 1000;

    public static void Register()
    {
        ObjectTemplates.Register<LobbyCheatWidget>(BaseCheatWidget.Build<LobbyCheatWidget>);
        ObjectTemplates.Register<BattleCheatWidget>(BaseCheatWidget.Build<BattleCheatWidget>);
        ObjectTemplates.Register<TestAuthorizationBindingWindow>(TestAuthorizationBindingWindow.Build);
        ObjectTemplates.Register<TestAuthorizationBindingResultWindow>(TestAuthorizationBindingResultWindow.Build);
        ObjectTemplates.Register<TestDeveloperWindow>(TestDeveloperWindow.Build);
    }

    /// <summary>Creates the network overlay for the rest of the process. It is hidden unless it is set to show at the start.</summary>
    public static void CreateNetworkOverlay()
    {
        var root = Canvas.Create("network overlay", OverlayOrder).Rect;
        root.Object.SurviveSceneChange();
        var (texts, graphs) = (UIKit.Group(root, "texts"), UIKit.Group(root, "graphs"));
        root.Object.Add(new NetworkDebug
        {
            Container = texts.Object,
            GraphContainer = graphs.Object,
            TextRtt = AddText(0),
            TextDelay = AddText(1),
            TextNetwork = AddText(2),
            RttGraph = AddGraph(0, "round trip, ms", CautionRttMilliseconds),
            WorldEventGraph = AddGraph(1, "received bytes", CautionBytesPerTick),
        });

        Text AddText(int row) =>
            UIKit.Label(texts, "").Aligned(Alignment.Left).At(Alignment.BottomLeft, 20f, 360f + row * 34f, 700f, 32f);

        CustomGraph AddGraph(int row, string caption, long cautionValue) =>
            CustomGraph.Create(graphs, caption, cautionValue).At(Alignment.BottomLeft, 20f, 20f + row * 165f, 460f, 155f);
    }
}
