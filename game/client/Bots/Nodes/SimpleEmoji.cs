/*
 * Turns battle events into delayed emoji requests. A handler filters its event and passes a
 * reaction list to React, which picks one type and lets SelectEmoji schedule it; when the delay
 * ends, Send launches the battle task. The pending handle doubles as a busy flag, and two
 * stopwatches hold back new reactions after a shot and after a choice. Handlers do not check
 * whether the node is active; Send does, and OnExit cancels what is pending. Cleanup must run when
 * the node is discarded, to release the observers.
 */
using Grimtread.Client.Battle.Events;
using Grimtread.Client.Battle.Lifecycle;
using Grimtread.Client.Bots.Characters;
using Grimtread.Client.Session.Requests;
using Grimtread.Model;
using Grimtread.Model.Bots;
using Grimtread.Model.Chance;
using Grimtread.Model.Emojis;
using Vek.Core.Cleaning;
using Vek.Core.Collections;
using Vek.Core.Events;
using Vek.Core.Scheduling;
using Vek.Core.Time;
using Vek.Simulation.Behaviours;
using Vek.Simulation.Characters;
using Vek.Simulation.Client;
using ViewType = Grimtread.Client.Battle.Characters.StandardCharacterBehaviour.Type;

namespace Grimtread.Client.Bots.Nodes;

/// <summary>
/// A behaviour-tree node that sends emojis as a player would, with a randomly chosen personality. It works in event handlers.
/// </summary>
public sealed class SimpleEmoji : EndPoint, ICleanable
{
    private readonly IBotEnvironment _botEnvironment;
    private readonly BotConfig.BotEmoji _config = Application.Get<BotConfigStorage>().GetConfig()!.Emoji;
    private readonly List<EmojiConfig.Emoji> _availableEmojis;
    /// <summary>
    /// Fixed for the node's life: Talkative can react to all the handled events, Silent to none,
    /// and another type only to teammates' emojis.
    /// </summary>
    private readonly BotConfig.BotEmoji.BehaviourType _behaviourType;
    /// <summary>
    /// Not started here, so IsWaiting holds nothing back before the bot's first shot or first
    /// chosen emoji.
    /// </summary>
    private readonly Stopwatch _emojiShotDelayTimer = new();
    private readonly Stopwatch _emojiCooldownTimer = new();
    private readonly long _emojiCooldownPeriod;
    private readonly long _emojiShotDelayPeriod;
    /// <summary>
    /// Passed on in the configured unit, without the conversion to milliseconds that the two
    /// stopwatch periods need.
    /// </summary>
    private readonly float _emojiReactionDelayPeriod;
    private readonly ICleanable[] _observers;
    /// <summary>
    /// Not null exactly while an emoji waits to be sent.
    /// </summary>
    private TimingHandleAfterDelay? _emojiReactionDelayTiming;

    public SimpleEmoji(IBotEnvironment botEnvironment)
    {
        _botEnvironment = botEnvironment;
        _emojiCooldownPeriod = TimeInfo.ToMilliseconds(Random.Instance.Range(_config.MinCooldown, _config.MaxCooldown));
        _emojiShotDelayPeriod = TimeInfo.ToMilliseconds(Random.Instance.Range(_config.MinShotDelay, _config.MaxShotDelay));
        _emojiReactionDelayPeriod = Random.Instance.Range(_config.MinReactionDelay, _config.MaxReactionDelay);
        _availableEmojis = [.. Application.Get<EmojiConfigStorage>(LocalPlayer.Current.Category).GetConfig()!.Emojis];
        // The fallback keeps the bot quiet when the weighted choice yields no entry.
        _behaviourType = WeightCalculator.GetRandomElement(_config.BehaviourTypeWeights, entry => entry.Weight)?.BehaviourType
            ?? BotConfig.BotEmoji.BehaviourType.Silent;
        _observers =
        [
            new EventObserver<CharacterShootingEvent>(OnShootingEvent),
            new EventObserver<CharacterDestroyedEvent>(OnCharacterDestroyedEvent),
            new EventObserver<CharacterDamageEvent>(OnCharacterDamageEvent),
            new EventObserver<EmojiEvent>(OnEmojiEvent),
            new EventObserver<RoundEvent>(OnRoundEvent),
        ];
    }

    private bool IsTalkative => _behaviourType == BotConfig.BotEmoji.BehaviourType.Talkative;

    /// <summary>The bot's character if it is a vehicle, else null.</summary>
    private ICharacter? Vehicle => _botEnvironment.ActiveCharacter is { Type: ViewType.Vehicle } self ? self : null;

    public override void OnExit()
    {
        base.OnExit();
        StopEmojiReactionDelayTimer();
    }

    public override Result Process() => Result.Running;

    public void Cleanup()
    {
        StopEmojiReactionDelayTimer();
        foreach (var observer in _observers)
            observer.Cleanup();
    }

    private static bool IsWaiting(Stopwatch timer, long period) => timer.IsRunning && timer.ElapsedMilliseconds < period;

    private void OnShootingEvent(CharacterShootingEvent e)
    {
        if (IsTalkative && e.Origin == CharacterShootingEvent.ShotOrigin.MyShoot && IsSelf(e.Character?.Character))
            _emojiShotDelayTimer.Restart();
    }

    private void OnCharacterDestroyedEvent(CharacterDestroyedEvent e)
    {
        // Tested first, for all personalities: without its vehicle the bot must not send a pending
        // emoji, and IsTeammate below would be false even for teammates.
        if (Vehicle == null || IsSelf(e.Character))
            StopEmojiReactionDelayTimer();
        else if (IsTalkative && IsInRange(e.Character))
            React(IsTeammate(e.Character) ? _config.TeammateDestroyedReactions : _config.EnemyDestroyedReactions);
    }

    private void OnCharacterDamageEvent(CharacterDamageEvent e)
    {
        var victim = e.VictimCharacter;
        // Half health still counts: with a maximum of 100, 50 can bring a reaction and 51 cannot.
        if (!IsTalkative || victim.Health > victim.MaxHealth / 2)
            return;

        // Self comes first because IsTeammate is also true for the bot's own vehicle.
        if (IsSelf(victim))
            React(_config.SelfDamagedReactions);
        else if (IsTeammate(victim) && IsInRange(victim))
            React(_config.TeammateDamagedReactions);
    }

    private void OnEmojiEvent(EmojiEvent e)
    {
        var sender = e.Character.Character;
        if (_behaviourType == BotConfig.BotEmoji.BehaviourType.Silent || IsSelf(sender) || !IsTeammate(sender) || !IsInRange(sender))
            return;

        // Once one entry has scheduled an emoji, React ignores later matches; if its emoji was not
        // available, the next match gets a try.
        foreach (var reaction in _config.EmojiReactions)
        {
            if (reaction.EmojiType == e.EmojiType)
                React(reaction.PossibleReactions);
        }
    }

    private void OnRoundEvent(RoundEvent e)
    {
        if (IsTalkative && e.RoundState == RoundState.Battle)
            React(_config.BattleStartedReactions);
    }

    private bool IsSelf(Character? character) => character != null && character.CharacterId == Vehicle?.CharacterId;

    /// <summary>
    /// False without a vehicle, as the index is then compared with null; the damage and emoji
    /// handlers thus stop before they measure the range.
    /// </summary>
    private bool IsTeammate(Character character) => character.TeamIndex == Vehicle?.TeamIndex;

    private bool IsInRange(Character character) =>
        _botEnvironment.SqrDistanceTo(character.Position) <= _config.ReactionRange * _config.ReactionRange;

    private void React(List<EmojiConfig.EmojiType> reactions)
    {
        // A reaction that comes while the bot is busy is dropped, not queued. A shot blocks new
        // reactions but does not cancel a pending one.
        var isBusy = _emojiReactionDelayTiming != null
            || IsWaiting(_emojiCooldownTimer, _emojiCooldownPeriod)
            || IsWaiting(_emojiShotDelayTimer, _emojiShotDelayPeriod);
        if (!isBusy && reactions.Count > 0 && Vehicle is { } vehicle)
            SelectEmoji(reactions.Random(), vehicle.CharacterId);
    }

    private void SelectEmoji(EmojiConfig.EmojiType type, int vehicleId)
    {
        if (_availableEmojis.Find(candidate => candidate.Type == type) is not { } emoji)
            return;

        _emojiReactionDelayTiming = new(() => Send(vehicleId, emoji.Id), _emojiReactionDelayPeriod, callAtNearestFrame: false);
        // The cooldown runs from the choice, not from sending, so it includes the reaction delay
        // and goes on even if the emoji is cancelled.
        _emojiCooldownTimer.Restart();
    }

    private void Send(int vehicleId, int emojiId)
    {
        // Clears the handle even if nothing is sent, or React would stay busy.
        StopEmojiReactionDelayTimer();
        if (IsActive)
            new BattleEmojiTask(vehicleId, emojiId).Launch();
    }

    private void StopEmojiReactionDelayTimer()
    {
        _emojiReactionDelayTiming?.Cleanup();
        _emojiReactionDelayTiming = null;
    }
}
