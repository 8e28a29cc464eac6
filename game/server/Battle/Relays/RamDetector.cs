using Grimtread.Model.Battle.Abilities;
using Grimtread.Model.Battle.Characters;
using Grimtread.Model.Battle.Validation;
using Grimtread.Model.Rules;
using Grimtread.Server.Battle.Room;
using Vek.Cloud;
using Vek.Core.Geometry;
using Vek.Simulation.Characters;
using Vek.Simulation.World;

namespace Grimtread.Server.Battle.Relays;

/// <summary>
/// Finds the ram that belongs to a client's report in the vehicles' movement of the last seconds, by the server's positions. A ram is the
/// beginning of a contact at speed.
/// </summary>
internal sealed class RamDetector(GameWorld world)
{
    private const int HistoryLength = 64; // ticks
    private const float TickSeconds = CloudConfig.Simulation.UpdateTimestamp / 1000f;

    // How near the hulls have to come, and how far they have to have parted before. Both in units.
    private const float ContactGap = 1;
    private const float PartingGap = 0.5f;

    // How much the gap has to grow after a ram, so that one approach doesn't count twice. In units; less is imprecision of the positions.
    private const float MinGrowth = 0.1f;

    // How far ahead a dashing vehicle can be on its client, in units. Measured at 150 ms and 5 % loss.
    private const float DashLead = 5;

    private const int RunUpTicks = 6;
    private const int PartingTicks = 30;
    private const int BrakingTicks = 6; // after a dash. Until then it can hit others.
    private const int MaxRequestDelay = (int)(AntiCheat.MaxRequestDelay / TickSeconds);
    private const int MaxViewDelay = (int)(AntiCheat.MaxViewDelay / TickSeconds);

    private readonly Dictionary<Character, Hull[]> _hulls = [];
    private readonly Dictionary<Character, int> _lastDashTicks = [];
    private readonly Dictionary<(int, int), (int Tick, int CooldownEnd)> _lastRams = []; // by pair of character ids

    // The results of this tick. Each search takes long enough to flood the server with.
    private readonly HashSet<(Character, Character)> _searched = [];
    private readonly Dictionary<(Character, Character, bool IsDashing), bool> _touches = [];
    private int _now;

    private static GameConfigModel.CollisionsModel Config => GameConfigStorage.ConfigModel.Collisions;

    // A vehicle that starts from rest reaches its speed with half of it on average.
    private static float MinRunUp => Config.MinSpeed / 2 * RunUpTicks * TickSeconds;

    public void Add(Vehicle vehicle)
    {
        var hulls = new Hull[HistoryLength];
        Array.Fill(hulls, new Hull(vehicle));
        _hulls.Add(vehicle, hulls);
    }

    public void Remove(Vehicle vehicle)
    {
        _hulls.Remove(vehicle);
        _lastDashTicks.Remove(vehicle);
    }

    /// <summary>Records a dash, which may be over before the next tick: after a lost packet, its start and end arrive together.</summary>
    public void StartDash(Vehicle vehicle) => _lastDashTicks[vehicle] = _now;

    public void RecordTick()
    {
        _now++;
        _searched.Clear();
        _touches.Clear();
        foreach (var (vehicle, hulls) in _hulls)
        {
            hulls[_now % HistoryLength] = new Hull(vehicle);
            if (vehicle.IsAbilityDashActive())
                _lastDashTicks[vehicle] = _now;
        }
    }

    /// <summary>Returns whether two characters, which may be dashing, can have touched in the last moments.</summary>
    public bool CanHaveTouched(Vehicle rammer, Character other)
    {
        var contact = (rammer, other, IsDashing(rammer));
        if (!_touches.TryGetValue(contact, out var canHaveTouched))
            _touches.Add(contact, canHaveTouched = WereNear(rammer, other));

        return canHaveTouched;
    }

    /// <summary>
    /// Returns the ram that the rammer's client has reported, or null if there was none. The two must have parted since their last one, and
    /// its cooldown must be over.
    /// </summary>
    public Ram? Detect(Vehicle rammer, Character victim)
    {
        if (!_searched.Add((rammer, victim)))
            return null; // the result would be the same

        var pair = PairOf(rammer, victim);
        var (lastRam, cooldownEnd) = _lastRams.GetValueOrDefault(pair);
        if (_now + MaxRequestDelay < cooldownEnd || FindRam(rammer, victim, lastRam) is not { } ram)
            return null;

        // The report of the last ram may have been late, so this one may seem early. The mean rate stays capped.
        var cooldown = (int)(Config.Cooldown / TickSeconds);
        _lastRams[pair] = (ram.Tick, Math.Max(_now, cooldownEnd) + cooldown);

        // A side hit does more damage only after a pause that is longer by as much. No driver can hit the same side again and again, but a
        // modified client can.
        return _now >= cooldownEnd + (Config.SideDamageModifier - 1) * cooldown ? ram : new Ram(ram.Tick, false, false);
    }

    /// <summary>Takes the current contact for another cause, such as a dash. The two must part before they can ram each other.</summary>
    public void Claim(Vehicle rammer, Character other)
    {
        var pair = PairOf(rammer, other);
        _lastRams[pair] = (_now, _lastRams.GetValueOrDefault(pair).CooldownEnd);
    }

    private static (int, int) PairOf(Character first, Character second) =>
        (Math.Min(first.CharacterId, second.CharacterId), Math.Max(first.CharacterId, second.CharacterId));

    private bool WereNear(Vehicle rammer, Character other)
    {
        var (rammersWay, othersWay) = (GetDashLead(rammer), GetDashLead(other));
        for (var tick = _now; tick > _now - MaxRequestDelay; tick--)
        {
            for (var viewDelay = 0; viewDelay <= MaxViewDelay; viewDelay++)
            {
                var (own, their) = (HullOf(rammer, tick), HullOf(other, tick - viewDelay));
                if (MathF.Min(own.GapTo(their, rammersWay), their.GapTo(own, othersWay)) <= ContactGap)
                    return true;
            }
        }

        return false;
    }

    /// <summary>Whether the character dashes, or brakes after a dash as far as the requests that have arrived can show.</summary>
    private bool IsDashing(Character character) =>
        _lastDashTicks.TryGetValue(character, out var tick) && _now - tick <= BrakingTicks + MaxRequestDelay;

    /// <summary>Returns how far a character's client may have dashed ahead of its position, or zero if it doesn't dash.</summary>
    private Vector2 GetDashLead(Character character) =>
        IsDashing(character) && world.RequireSystem<AbilitySystem>().GetAbilityByCharacterId(character.CharacterId) is { } dash
            ? dash.Aim.Normalized * DashLead
            : Vector2.Zero;

    // The rammer's client sees the victim where it was a little earlier.
    private Ram? FindRam(Vehicle rammer, Character victim, int lastRam)
    {
        for (var tick = _now; tick > Math.Max(_now - MaxRequestDelay, lastRam); tick--)
        {
            for (var viewDelay = 0; viewDelay <= MaxViewDelay; viewDelay++)
            {
                var (own, other) = (HullOf(rammer, tick), HullOf(victim, tick - viewDelay));
                var gap = own.GapTo(other);
                if (gap > ContactGap)
                    continue;

                var offsetBefore = HullOf(rammer, tick - RunUpTicks).Center - HullOf(victim, tick - viewDelay - RunUpTicks).Center;
                if (Vector2.Distance(own.Center - other.Center, offsetBefore) >= MinRunUp
                    && HaveParted(rammer, victim, tick, viewDelay, gap, lastRam))
                {
                    return new Ram(tick, own.IsTouchedFromSide(other), other.IsTouchedFromSide(own));
                }
            }
        }

        return null;
    }

    /// <summary>
    /// Whether the gap was wider a moment ago. While two vehicles approach or pass each other, it has only one minimum: after a recent ram,
    /// it must also have grown.
    /// </summary>
    private bool HaveParted(Vehicle rammer, Character victim, int tick, int viewDelay, float gap, int lastRam)
    {
        var isLastRamRecent = lastRam > tick - PartingTicks;
        var minGap = isLastRamRecent ? float.PositiveInfinity : float.NegativeInfinity;
        for (var earlier = isLastRamRecent ? lastRam - RunUpTicks : tick - PartingTicks; earlier < tick; earlier++)
        {
            var earlierGap = HullOf(rammer, earlier).GapTo(HullOf(victim, earlier - viewDelay));
            if (earlier > lastRam && earlierGap >= gap + PartingGap && earlierGap >= minGap + MinGrowth)
                return true;

            if (isLastRamRecent)
                minGap = MathF.Min(minGap, earlierGap);
        }

        return false;
    }

    private Hull HullOf(Character character, int tick) =>
        _hulls.TryGetValue(character, out var hulls) ? hulls[(tick + HistoryLength) % HistoryLength] : new Hull(character);

    /// <summary>The beginning of a contact at speed. Soon after the pair's last one, no hit counts as a side hit.</summary>
    /// <param name="IsFromRammersSide">Whether the rammer itself is hit in its side.</param>
    /// <param name="IsFromVictimsSide">Whether the victim is hit in its side.</param>
    public readonly record struct Ram(int Tick, bool IsFromRammersSide, bool IsFromVictimsSide);

    /// <summary>A vehicle's solid parts as the clients' physics have them: a circle at each end.</summary>
    private readonly struct Hull
    {
        private readonly Vector2 _front;
        private readonly Vector2 _rear;
        private readonly float _radius;
        private readonly bool _isInAir;

        public Hull(Character character)
        {
            _radius = character.Size.x / 2;
            _isInAir = character.IsLeapActive();
            var toFront = character.Direction * (character.Size.y / 2 - _radius);
            (_front, _rear) = (character.Position + toFront, character.Position - toFront);
        }

        public Vector2 Center => (_front + _rear) / 2;

        public float GapTo(in Hull other) => GapTo(other, Vector2.Zero);

        /// <summary>
        /// Returns the least distance between the two hulls while this one moves by an offset. It is infinite if one of them leaps.
        /// </summary>
        public float GapTo(in Hull other, Vector2 move)
        {
            if (_isInAir || other._isInAir)
                return float.PositiveInfinity;

            var fromFront = MathF.Min(DistanceTo(other._front - _front, move), DistanceTo(other._rear - _front, move));
            var fromRear = MathF.Min(DistanceTo(other._front - _rear, move), DistanceTo(other._rear - _rear, move));
            return MathF.Min(fromFront, fromRear) - _radius - other._radius;
        }

        /// <summary>Whether the other hull touches this one between the diagonals of its footprint, which counts as a side hit.</summary>
        public bool IsTouchedFromSide(in Hull other)
        {
            var (own, their) = NearestCircles(other);
            var contact = own + (their - own).Normalized * _radius - Center;
            var toFront = _front - Center;
            var along = MathF.Abs(Vector2.Dot(contact, toFront.Normalized));
            var across = MathF.Sqrt(MathF.Max(0, contact.SqrLength - along * along));
            return across * (_radius + toFront.Length) > along * _radius;
        }

        private static float DistanceTo(Vector2 point, Vector2 move) =>
            move.IsZero ? point.Length : Vector2.Distance(point, move * MathOperations.Clamp01(Vector2.Dot(point, move) / move.SqrLength));

        private (Vector2 Own, Vector2 Other) NearestCircles(in Hull other)
        {
            var toFront = Vector2.SqrDistance(_front, other._front) < Vector2.SqrDistance(_front, other._rear) ? other._front : other._rear;
            var toRear = Vector2.SqrDistance(_rear, other._front) < Vector2.SqrDistance(_rear, other._rear) ? other._front : other._rear;
            return Vector2.SqrDistance(_front, toFront) < Vector2.SqrDistance(_rear, toRear) ? (_front, toFront) : (_rear, toRear);
        }
    }
}
