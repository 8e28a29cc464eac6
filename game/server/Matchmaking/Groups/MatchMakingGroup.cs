using Grimtread.Model;
using Grimtread.Model.Battle;
using Grimtread.Model.Battle.Owners;
using Grimtread.Model.Maps;
using Grimtread.Model.MatchMaking;
using Grimtread.Server.Contracts;
using Vek.Cloud.Rooms;
using Vek.Core.Logging;
using Vek.Core.Time;

namespace Grimtread.Server.Matchmaking.Groups;

/// <summary>The players and bots gathered for one battle. Use it on its host's fiber only.</summary>
public sealed class MatchMakingGroup
{
    private const int BotsOnlyTier = -1;
    private const byte PartyTeam = 1;
    private const int RoomNameLength = 32;

    private static int _groupCounter;

    private readonly IMatchMakingGroupHandler _handler;
    private readonly MatchMakingQuery _master; // stays the group's reference after that player has left
    private readonly MapConfig _map;
    private readonly MatchMakingConfig _timing = MatchMakingConfigStorage.ConfigModel;
    private readonly long _createdTimestamp = TimeInfo.GlobalTimestamp;
    private readonly List<BattleOpponent> _opponents = [];
    private readonly List<MatchMakingQuery> _queries = [];
    private readonly BotGenerator _bots;
    private long _nextBotTimestamp;
    private int _infoEventCounter;

    /// <summary>Opens a group for one player, or for a party whose other members all join the first one's team.</summary>
    public MatchMakingGroup(IMatchMakingGroupHandler handler, MatchMakingQuery master, params IEnumerable<MatchMakingQuery> partyMembers)
    {
        GameMonitoring.MatchMakingGroupCreationRate.Add(1);
        _handler = handler;
        _master = master;
        _map = Application.Get<MapConfigStorage>().GetConfig(master.Opponent.MapIdentifier)
            ?? throw new ArgumentException($"The map {master.Opponent.MapIdentifier} has no configuration.", nameof(master));
        _bots = new BotGenerator(GameMode, _opponents);
        _nextBotTimestamp = FillsAtOnce ? 0 : _createdTimestamp + _timing.StartSpawnBotAfterTime + 1;
        handler.Register(this);
        Log.Info($"group :: created group with id = {Identifier}, for custom player id = {master.Opponent.UserId}, "
            + $"tier id = {master.TierId}");

        AddPlayer(master, 0);
        foreach (var member in partyMembers)
            AddPlayer(member, PartyTeam);
        OnMemberAdded();
    }

    public int Identifier { get; } = Interlocked.Increment(ref _groupCounter);

    public GameMode GameMode => _master.Opponent.GameMode;

    public GameModifier GameModifier => _master.Opponent.GameModifier;

    public TeamMode TeamMode => _master.Opponent.TeamMode;

    public MatchMakingData MasterData => _master.MatchMakingData;

    /// <summary>Players, bots and NPCs in the order of joining.</summary>
    public IReadOnlyList<BattleOpponent> Opponents => _opponents;

    public IReadOnlyList<MatchMakingQuery> Queries => _queries;

    /// <summary>Whether the group has been sent into battle and no longer changes.</summary>
    public bool IsReady { get; private set; }

    public bool IsEmpty => _queries.Count == 0;

    public bool IsFull => _opponents.Count >= _map.MaxPlayers;

    private bool FillsAtOnce => MasterData.IsSinglePlay || _master.TierId == BotsOnlyTier;

    /// <summary>Whether the group's only player hosts the battle.</summary>
    private bool IsOffline => _queries.Count == 1;

    private bool IsWaveMode => GameMode is GameMode.BattleIO or GameMode.BattleIOTutorial;

    /// <summary>Opens a group around the member with the highest vehicle level. Returns null for an empty party.</summary>
    public static MatchMakingGroup? CreateForParty(IMatchMakingGroupHandler handler, IReadOnlyList<MatchMakingQuery> queries)
    {
        if (queries.MaxBy(query => query.Opponent.VehicleLevel) is not { } master)
            return null;
        Log.Info($"group :: creating for party, size = {queries.Count}, greatest user id = {master.Opponent.UserId}");
        return new MatchMakingGroup(handler, master, queries.Where(query => query != master));
    }

    public bool TryJoin(MatchMakingQuery query)
    {
        if (IsReady || IsFull || MasterData.IsSinglePlay || !IsFit(query.Opponent, query.TierId))
            return false;

        if (_queries.Find(other => other.Opponent.UserId == query.Opponent.UserId) is { Token: not 0 } duplicate)
            RemoveToken(duplicate.Token);
        AddPlayer(query, 0);
        ReplaceBots();
        OnMemberAdded();
        return true;
    }

    /// <summary>Removes every player with this token. Returns false when no player has it or the group is ready.</summary>
    public bool RemoveToken(long token)
    {
        if (IsReady || _queries.FindAll(query => query.Token == token) is not { Count: > 0 } leaving)
            return false;

        foreach (var query in leaving)
        {
            Log.Info($"group :: user id = {query.Opponent.UserId}  removed from group id = {Identifier}");
            _queries.Remove(query);
            _opponents.Remove(query.Opponent);
        }

        if (!IsEmpty)
            ReplaceBots();
        SendInfoEvent();
        return true;
    }

    /// <summary>Adds a bot when one is due, and stops waiting for players after the timeout.</summary>
    public void Update()
    {
        if (IsReady || IsEmpty)
            return;

        var now = TimeInfo.GlobalTimestamp;
        if (now - _createdTimestamp > _timing.MaxMatchMakingTime)
        {
            Log.Info($"group :: group id = {Identifier} marked as ready by timeout");
            SetReady();
        }
        else if (IsWaveMode)
        {
            SetReady();
        }
        else if (now >= _nextBotTimestamp)
        {
            if (!FillsAtOnce)
                _nextBotTimestamp = now + Random.Instance.Range(_timing.SpawnBotPeriodTimeMin, _timing.SpawnBotPeriodTimeMax);
            AddBot();
            OnMemberAdded();
        }
    }

    private bool IsFit(BattleOpponent opponent, int tierId) =>
        tierId == _master.TierId
        && opponent.TeamMode == TeamMode
        && opponent.GameMode == GameMode
        && opponent.GameModifier == GameModifier
        && opponent.MapIdentifier == _master.Opponent.MapIdentifier;

    private byte NextTeam(bool isBot) => TeamSelector.GetNextTeamIndex(_opponents, GameMode, _map.MaxPlayers, _map.TeamSize, isBot);

    /// <param name="forceTeamIndex">0 lets the mode's team rule decide.</param>
    private void AddPlayer(MatchMakingQuery query, byte forceTeamIndex)
    {
        var opponent = query.Opponent;
        opponent.TeamIndex = forceTeamIndex == 0 ? NextTeam(isBot: false) : forceTeamIndex;
        Log.Info($"group :: group id = {Identifier}, add player custom id = {opponent.UserId}, teamIndex = {opponent.TeamIndex}, "
            + $"force team index = {forceTeamIndex}");
        _opponents.Add(opponent);
        _queries.Add(query);
    }

    private void AddBot()
    {
        var team = NextTeam(isBot: true);
        Log.Info($"matchmaking :: group id = {Identifier} add bot team index = {team} game mode = {GameMode} team mode = {TeamMode}");
        _opponents.Add(CreateBot(BotGenerator.GetBotIdentifier(), team));
    }

    /// <summary>Adapts the bots that are already in the group to its changed players.</summary>
    private void ReplaceBots()
    {
        for (var i = 0; i < _opponents.Count; i++)
        {
            if (_opponents[i] is { IsBot: true } bot)
                _opponents[i] = CreateBot(bot.UserId, bot.TeamIndex);
        }
    }

    private BattleOpponent CreateBot(int userId, byte teamIndex)
    {
        var requirements = BotRequirements.Of(_opponents);
        var bot = _bots.Create(userId, teamIndex, requirements);
        return OpponentBotFactory.CreateBotOpponent(bot, GameMode, GameModifier, TeamMode, requirements.IsEasyMode, IsWaveMode);
    }

    private void OnMemberAdded()
    {
        if (IsFull)
            SetReady();
        else
            SendInfoEvent();
    }

    private void SetReady()
    {
        IsReady = true; // first, so that a group that fails below is dropped instead of failing at every update
        Log.Info($"group :: group id = {Identifier} is ready, players required = {_map.MaxPlayers}; gathered = {_opponents.Count}");
        while (!IsFull)
            AddBot();
        _opponents.AddRange(GameModifier switch
        {
            GameModifier.NpcBoss => GameModifierMatchMaking.GetBossNpc(_opponents),
            GameModifier.NpcAssistant => GameModifierMatchMaking.GetAssistantNpc(_opponents),
            _ => [],
        });
        SendInfoEvent();
        ProcessToBattle();
        GameMonitoring.MatchMakingGroupReadyRate.Add(1);
    }

    private void SendInfoEvent() => _handler.SendInfoEvent(
        [.. _opponents.Where(opponent => !opponent.IsNpc).Select(opponent => new PendingOpponent(opponent))], ++_infoEventCounter);

    private void ProcessToBattle()
    {
        // Bots never come to the battle server, and a player who hosts the battle only opens the link that stores its result.
        var seats = IsOffline ? 0 : _queries.Count;
        if (_handler.SelectBattleServer(_master.LobbyServerId, seats) is not { } server)
        {
            Log.Info("group :: can not get valid battle server for group id = " + Identifier);
            return;
        }

        Log.Info($"group :: battle server selected for group id = {Identifier}, ip = {server.Host}");
        var configuration = CreateMatchConfigurationModel();
        _handler.SaveBattleConfiguration(configuration, token =>
        {
            if (token == null)
                Log.Error($"group :: the battle configuration of group id = {Identifier} was not stored, the group is dropped");
            else
                _handler.CreateAndBroadcastPassport(CreatePassport(token, server), configuration, server);
        });
    }

    private BattleConfiguration CreateMatchConfigurationModel() => new()
    {
        BattleOpponents = _opponents,
        BattleAbilities = BattleAbilitiesFactory.Create(_opponents),
        MapIdentifier = _master.Opponent.MapIdentifier,
        GameMode = GameMode,
        GameModifier = GameModifier,
        TeamMode = TeamMode,
        IsSinglePlay = MasterData.IsSinglePlay,
        BattleModifiers = new BattleModifiers(),
    };

    /// <summary>Creates the battle's passport. A group with a single real player plays in that player's own process.</summary>
    private RoomPassport CreatePassport(string storageToken, BattleServerAddress server)
    {
        var options = new RoomCreationOptions
        {
            Config = new RoomConfig { IsVisible = true, IsOpen = false, Unique = true, MaxPlayers = _map.MaxPlayers },
        };
        return new RoomPassport(server.Host, 0, server.Port, Random.Instance.String(RoomNameLength), storageToken, IsOffline, options);
    }
}
