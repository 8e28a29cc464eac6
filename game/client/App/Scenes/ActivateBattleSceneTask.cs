/*
 * Picks the battle to play once the battle scene is configured, and hands it to IsolatedBattle or
 * to MatchMakingScenario. SceneTransitionManager creates the task with the battle given to
 * PlayIsolated, or with null. Activate tries the sources in a fixed order and follows one of them,
 * reading its details from the session singletons. A party or rotation may have no battle to
 * offer, and then the player is sent back to the lobby.
 */
using Grimtread.Client.Platform.Analytics;
using Grimtread.Client.Session.MatchMaking;
using Grimtread.Client.Session.Offline;
using Grimtread.Client.Session.Profile;
using Grimtread.Client.Session.Rotation;
using Grimtread.Client.Session.Scenes;
using Grimtread.Client.Social;
using Grimtread.Client.Social.Parties;
using Grimtread.Client.Tutorial;
using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Model.Play;
using Grimtread.Model.Social;
using Grimtread.Model.Tutorials;
using Vek.Cloud.Client.Inventory;
using Vek.Cloud.Client.Players;
using Vek.Cloud.Rooms;
using Vek.Core.Logging;
using Vek.Core.Tasks;

namespace Grimtread.Client.App.Scenes;

/// <summary>Decides which battle the battle scene is for, and starts the matchmaking scenario for it.</summary>
internal sealed class ActivateBattleSceneTask(BattleConfiguration? preparedBattle) : SubscribableTask<ActivateBattleSceneTask>
{
    private static MatchMakingScenario Scenario => MatchMakingScenario.Instance;

    protected override void Activate()
    {
        Log.Info("ActivateBattleSceneTask:Activate");
        base.Activate();
        // The first match wins, so the order is the priority: a prepared battle is played even
        // with the tutorial unfinished, and an unfinished tutorial goes before a rejoin or a
        // party. Rejoining needs both the passport and the match config; with only one of them the
        // choice falls through to party or rotation.
        if (preparedBattle != null)
            IsolatedBattle.Start(preparedBattle);
        else if (!TutorialManager.Instance.IsBattleTutorialCompleted)
            ProcessTutorialGame();
        else if (RejoinManager.Instance is { RoomPassport: { } passport, MatchConfig: { } match })
            ProcessRejoinGame(passport, match);
        else if (PartyManager.Instance.Party is { } party)
            ProcessPartyGame(party);
        else
            ProcessRotationGame();

        // Also reached after ReturnToLobby, so completion means that a choice was made, not that a
        // battle started.
        Complete();
    }

    private static void ProcessTutorialGame()
    {
        var user = LocalProfile.Instance.User;
        user.CurrentVehicleId = user.SelectedVehicleId = PlayConfigStorage.PlayConfig.DefaultVehicle;
        if (InventoryManager.Instance.IsIsolatedTutorial)
        {
            // The player's id is written into this object, hence the request for a copy rather
            // than the stored config.
            var tutorial = Application.Get<TutorialConfigStorage>().GetCopyOfConfig()!;
            tutorial.SetHeroUserId(Hero.Instance.UserId);
            Log.Info(">>>>ProcessTutorialGame OfflineModeCache.BattleConfiguration ");
            IsolatedBattle.Start(tutorial.Configuration);
        }
        else
        {
            Scenario.Start(GameMode.Tutorial, GameModifier.Undefined, TeamMode.Single, MapConfig.Identifier.TutorialControls, null);
        }

        new ConnectionEvent(ConnectionEvent.ConnectionEventStep.TutorialLoaded, isPassed: true).Launch();
    }

    private static void ProcessRejoinGame(RoomPassport passport, MatchConfig match)
    {
        // The passport is marked before Start receives it; the other calls to Start pass null in
        // its place.
        passport.SetRejoin();
        Scenario.Start(match.GameMode, match.GameModifier, match.TeamMode, match.MapIdentifier, passport);
    }

    private static void ProcessPartyGame(Party party)
    {
        Log.Info("party :: loading battle scene");
        if (party.PartyBattleRotation() is { } rotation)
            Scenario.Start(rotation.GameMode, rotation.GameModifier, rotation.TeamMode, rotation.MapIdentifier, null);
        else
            ReturnToLobby("battleRotation is null");
    }

    private static void ProcessRotationGame()
    {
        // The pattern rejects a missing rotation and an unavailable one alike, so item is not null
        // past this block.
        if (BattleRotationManager.Instance.GetCurrentBattleRotation() is not { IsAvailable: true } item)
        {
            ReturnToLobby("battleRotationItem == null || ! battleRotationItem.available");
            return;
        }

        item.ValidateMap();
        Scenario.Start(item.GameMode, item.GameModifier, item.TeamMode, item.MapIdentifier, null);
    }

    private static void ReturnToLobby(string error)
    {
        Log.Error(error);
        SceneManager.ProcessToLobbyScene();
    }
}
