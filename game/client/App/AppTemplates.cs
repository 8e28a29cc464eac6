/*
 * Hands the template registry one Build method for each window or card type of this area, with the
 * type itself as the key. ClientBootstrap.RegisterTemplates calls it before the first scene loads.
 * Nothing is built here, so a new window of this area only needs its own entry.
 */
using Grimtread.Client.App.Loading;
using Grimtread.Client.Lobby.Modes;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Unplaced.Lobby;
using Vek.Engine.Templates;

namespace Grimtread.Client.App;

/// <summary>Registers the windows of loading, matchmaking, mode selection and parties.</summary>
internal static class AppTemplates
{
    public static void Register()
    {
        ObjectTemplates.Register<LoadingErrorWindow>(LoadingErrorWindow.Build);
        ObjectTemplates.Register<PrivacyPolicyWindow>(PrivacyPolicyWindow.Build);
        ObjectTemplates.Register<GameServerConnectingWindow>(GameServerConnectingWindow.Build);
        ObjectTemplates.Register<GameModeWindow>(GameModeWindow.Build);
        ObjectTemplates.Register<GameModeInfoWindow>(GameModeInfoWindow.Build);
        ObjectTemplates.Register<ChatWindow>(ChatWindow.Build);
        ObjectTemplates.Register<ChatMessageCard>(ChatMessageCard.Build);
        ObjectTemplates.Register<PartyInvitePopup>(PartyInvitePopup.Build);
    }
}
