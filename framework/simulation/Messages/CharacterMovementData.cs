using Vek.Core.Geometry;
using Vek.Core.Time;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>
/// The current movement state of a client's character. Tracks what was last sent, and repeats it because the requests are unreliable.
/// </summary>
public sealed class CharacterMovementData
{
    public CharacterCachedData Position { get; } = new();

    public CharacterCachedData Direction { get; } = new();

    public CharacterCachedData Aim { get; } = new();

    public CharacterCachedData MoveInput { get; } = new();

    public bool IsAiming { get; set; }

    /// <summary>Game-specific data.</summary>
    public CachedByteData UserData { get; } = new();

    public sealed class CharacterCachedData
    {
        private Repeated<Vector2> _lastSent;

        public Vector2 Value { get; set; }

        /// <summary>Sets the parameter if the value has changed recently or is due for a repeat.</summary>
        public void TrySetParam(ShortVector2Param param)
        {
            if (_lastSent.IsDue(Value))
                param.Value = Value;
        }

        /// <inheritdoc cref="TrySetParam(ShortVector2Param)"/>
        public void TrySetParam(ShortDirectionParam param)
        {
            if (_lastSent.IsDue(Value))
                param.Value = Value;
        }
    }

    public sealed class CachedByteData
    {
        private Repeated<byte> _lastSent;

        public byte Value { get; set; }

        /// <summary>Sets the parameter if the value has changed recently or is due for a repeat.</summary>
        public void TrySetParam(ByteParam param)
        {
            if (_lastSent.IsDue(Value))
                param.Value = Value;
        }
    }

    private struct Repeated<T>
    {
        // A change is sent in every frame for as long as a connection commonly falters, and then now and then in case that was not enough.
        private static readonly TimeSpan RepeatTime = TimeSpan.FromMilliseconds(250);
        private static readonly TimeSpan RefreshInterval = TimeSpan.FromMilliseconds(500);

        private Reported<T> _value;
        private TimeSpan? _changedAt;
        private TimeSpan _sentAt;

        public bool IsDue(T value)
        {
            var now = Clock.Elapsed;
            if (_value.HasChanged(value, onlyChanges: true))
                _changedAt = now;
            else if (_changedAt == null || (now - _changedAt > RepeatTime && now - _sentAt < RefreshInterval))
                return false;

            _sentAt = now;
            return true;
        }
    }
}
