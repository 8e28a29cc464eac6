/*
 * Builds saves and profiles in memory from the shipped content, so a test needs neither a login
 * nor a server. Load prepares the content and the messages and then constructs the save; LogIn
 * puts an empty save behind a fake peer; Snapshot turns the save's model into text, so two states
 * can be compared.
 */
using Grimtread.Model.Accounts;
using Grimtread.Server.Contracts;
using Grimtread.Server.Players;
using Grimtread.Server.Players.Saves;
using Grimtread.Server.Tests.Battle;
using Newtonsoft.Json;
using Vek.Cloud.Lobby;
using Vek.Cloud.Players;

namespace Grimtread.Server.Tests.Lobby;

/// <summary>Profiles on the shipped configuration, without any server.</summary>
internal static class TestProfiles
{
    public const int UserId = 7;

    public static SaveItem Load(string document)
    {
        BattleSetups.LoadShippedContent();
        ServerBootstrap.RegisterMessages();
        return new SaveItem(new UserIdentity(UserId), new ProfileLoadResponse
        {
            UserId = { Value = UserId },
            GoogleId = { Value = "" },
            AppleId = { Value = "" },
            FacebookId = { Value = "" },
            Name = { Value = "ann" },
            Save = { Value = document },
        });
    }

    /// <summary>A new player, with 400 gold and the heavy tank.</summary>
    public static Profile LogIn()
    {
        // Peer and actor refer to each other, so the peer comes first, with an initialised
        // context, and receives the actor afterwards.
        var peer = new TestPeer { Context = new NexusContext(null!) };
        peer.Context.Init();
        var actor = new Actor(0, "", 1) { Peer = peer };
        peer.SetActor(actor);
        return new Profile(actor, Load("{}"), 0, 0, 0);
    }

    public static string Snapshot(this Profile profile) => JsonConvert.SerializeObject(profile.Save.Model);
}
