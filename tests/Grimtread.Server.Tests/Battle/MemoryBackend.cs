/*
 * Replaces the battle server's storages with dictionaries and a list that a test can fill and
 * inspect. The nested component reads and writes the outer object, so the data is not tied to one
 * context. Loads answer through the context's scheduler, whereas deletions, presence changes and
 * saved results take effect within the call. Init must come before a load, since that is where the
 * scheduler comes from.
 */
using Grimtread.Model.Battle;
using Grimtread.Model.Social;
using Grimtread.Server.Battle.Admission;
using Grimtread.Server.Players.Social;
using Grimtread.Server.Storage;
using Newtonsoft.Json;
using Vek.Cloud.Players;
using Vek.Cloud.Rooms;
using Vek.Cloud.Server;
using Vek.Core.Json;
using Vek.Network.Service;

namespace Grimtread.Server.Tests.Battle;

/// <summary>
/// An in-memory fake of the storages that a battle server reaches through the backend. Responses arrive on the context's next turn.
/// </summary>
internal sealed class MemoryBackend
{
    public Dictionary<string, BattleConfiguration> Configurations { get; } = [];

    public Dictionary<string, RoomPassport> Passports { get; } = [];

    public Dictionary<int, UserStatus> Presence { get; } = [];

    /// <summary>Copies of the saved results, taken at the time of the save.</summary>
    public List<(BattleResult Result, List<int>? Mask)> Saved { get; } = [];

    /// <summary>Added to a context before the game's components, which then find it first.</summary>
    public sealed class Component(MemoryBackend backend)
        : IBattleConfigurationStorageComponent, IBattleResultStorageComponent, IPassportStorageComponent, IPresenceComponent,
            IUserStatusComponent
    {
        private BaseContext _context = null!;

        public void Init(BaseContext context) => _context = context;

        /// <summary>
        /// The copy is made during the call, not when the callback runs, so a later change to the
        /// dictionary has no effect on a load under way. An unknown token gives null, which
        /// survives the JSON round trip as null.
        /// </summary>
        public void Load(string token, Action<BattleConfiguration?> callback) =>
            _context.Schedule(callback, Store(backend.Configurations.GetValueOrDefault(token)));

        /// <summary>
        /// A user without an entry gets a default status, which isn't added to the dictionary.
        /// </summary>
        public void Load(int userId, Action<UserStatus?> callback) =>
            _context.Schedule(callback, backend.Presence.GetValueOrDefault(userId) ?? UserStatus.Default(userId));

        public void LoadPassport(string passportToken, Action<RoomPassport?> callback) =>
            _context.Schedule(callback, backend.Passports.GetValueOrDefault(passportToken));

        public void DeletePassport(string passportToken) => backend.Passports.Remove(passportToken);

        /// <summary>
        /// The result is copied because the room may go on changing it, while the mask is kept by
        /// reference.
        /// </summary>
        public void SaveResult(BattleResult battleResult, List<int>? mask) =>
            backend.Saved.Add((Store(battleResult)!, mask));

        /// <summary>
        /// Only the first call for a PassportHash adds an entry, and its mask holds just that
        /// caller's user. Later calls add nothing but are still told true.
        /// </summary>
        public void SaveResult(BattleResult battleResult, int userId, Action<bool> callback)
        {
            if (!backend.Saved.Exists(saved => saved.Result.PassportHash == battleResult.PassportHash))
                SaveResult(battleResult, [userId]);
            _context.Schedule(callback, true);
        }

        /// <summary>
        /// The user must already have an entry in Presence, as the indexer throws for an unknown
        /// key. The status object is changed in place.
        /// </summary>
        public void Register(Actor? actor, OnlineStatus onlineStatus) => backend.Presence[actor!.UserId].OnlineStatus = onlineStatus;

        public void Save(BattleConfiguration model, Action<string?> callback) => throw new NotSupportedException();

        public void SavePassport(RoomPassport passport) => throw new NotSupportedException();

        public void DeleteResult(int userId) => throw new NotSupportedException();

        public void LoadResult(int userId, Action<List<BattleResult>> callback) => throw new NotSupportedException();

        public void OnServiceKickEvent(IServiceEvent serviceEvent) => throw new NotSupportedException();

        public void ResetPassport(int userId) => throw new NotSupportedException();

        /// <summary>Returns the document as a server reads it.</summary>
        private static T? Store<T>(T? document) => JsonConvert.DeserializeObject<T>(
            JsonConvert.SerializeObject(document, JsonSettings.AutoSettings), JsonSettings.AutoSettings);
    }
}
