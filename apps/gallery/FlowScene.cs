/*
 * Opens one client window, chosen by a word on the command line, without going through the steps
 * that normally lead to it. Enter stores the choice and then lets the base class load the scene,
 * whose Build puts up a plain backdrop and schedules the matching entry of Windows for the next
 * frame. The Show methods first put the client's managers into the state that their window
 * displays.
 */
using Grimtread.Client.App.Loading;
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Lobby.Home;
using Grimtread.Client.Lobby.Modes;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.UI;
using Grimtread.Client.Unplaced.Lobby;
using Grimtread.Model;
using Grimtread.Model.Maps;
using Grimtread.Model.Social;
using Vek.Cloud.Client;
using Vek.Cloud.Client.Players;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Engine.Templates;
using Vek.Engine.UI;
using Vek.Toolkit.Windows;

namespace Grimtread.Gallery;

public sealed class FlowScene : ClientScene
{
    /// <summary>
    /// The keys are the words accepted on the command line and are also listed in Summary, so a new
    /// entry here needs no other registration.
    /// </summary>
    private static readonly Dictionary<string, Action<UIManager>> Windows = new()
    {
        ["consent"] = ui => ui.Show<PrivacyPolicyWindow>(new PrivacyPolicyWindowArg(() => { })),
        ["error"] = ui => ui.Show<LoadingErrorWindow>(
            new LoadingErrorWindowArgs(LoadingErrorWindow.KeyOf(ConnectionErrorType.MasterFailed), () => { })),
        ["modes"] = ShowModes,
        ["mode-info"] = ui => ui.Show<GameModeInfoWindow>(new GameModeInfoWindowArgs(GameMode.BattleRoyal)),
        ["searching"] = ShowSearching,
        ["chat"] = ShowChat,
        ["invitation"] = ui => ObjectTemplates.Create<PartyInvitePopup>(ui.WindowTransform)!.ShowWindow(null, fromStack: false),
    };

    private string _window = "";

    public override string Name => "flow";

    public override string Summary => "the windows of loading, matchmaking and parties: flow " + string.Join(" | ", Windows.Keys);

    public override void Build()
    {
        UIKit.Solid(UIKit.CreateCanvas().Transform, Theme.PanelEdge);
        // Waits a frame, so the window opens after Build has returned rather than in the middle of
        // loading.
        _ = new TimingHandleNextFrame(() => Windows[_window](UIManager.Instance));
    }

    protected override void Enter(IReadOnlyList<string> arguments)
    {
        // Takes the first argument that is a known key and skips the others: "flow foo chat" opens
        // the chat, and "flow foo" falls back to "consent". It must be set before the base call,
        // which loads the scene and so leads to Build reading it.
        _window = arguments.FirstOrDefault(Windows.ContainsKey) ?? "consent";
        base.Enter(arguments);
    }

    private static void ShowModes(UIManager ui)
    {
        // Gives the player exactly the trophies that team deathmatch requires, the lowest count
        // that reaches the requirement.
        LocalProfile.Instance.User.TrophyRoad.Value = BattleRotationManager.GetTrophiesRequirement(GameMode.TeamDeathmatch);
        InternalLocalProfile.SetGameModePresented(GameMode.TeamDeathmatch);
        BattleRotationManager.Instance.SetGameMode(GameMode.TeamDeathmatch);
        ui.Show<LobbyBlurWidget>();
        ui.Show<GameModeWindow>();
    }

    private static void ShowSearching(UIManager ui)
    {
        var match = MatchMakingScenario.Instance.MatchConfig;
        (match.GameMode, match.MapIdentifier) = (GameMode.TeamDeathmatch, MapConfig.Identifier.TeamDeathMatch01);
        BattleRotationManager.Instance.SetCommon(match.GameMode, match.MapIdentifier);
        ui.Show<GameServerConnectingWindow>();
        new LevelLoadedEvent().Launch();
    }

    private static void ShowChat(UIManager ui)
    {
        ui.Show<ChatWindow>();
        foreach (var text in (string[])["Ready?", "<size=999>Markup stays text, and a long line wraps onto the next one</size>"])
        {
            // The sender is the player's own user id, so both messages are the player's.
            var message = new PartyMessage(Hero.Instance.UserId, PartyMessage.MessageType.UserText)
            {
                UserText = text,
                SentTimestamp = TimeInfo.GlobalTimestamp,
            };
            // The card goes into the open chat window's list, so the window has to be shown before
            // this loop.
            ObjectTemplates.Create<ChatMessageCard>(ui.GetWindow<ChatWindow>()!.List.Content)!.SetMessage(message);
        }
    }
}
