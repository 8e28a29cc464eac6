using Vek.Core.Geometry;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>
/// The current movement state of a client's character. Tracks what was last sent, and repeats each change a few times because the requests
/// are unreliable.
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
        private Reported<Vector2> _lastSent;

        public Vector2 Value { get; set; }

        /// <summary>Sets the parameter if the value has changed recently.</summary>
        public void TrySetParam(ShortVector2Param param)
        {
            if (_lastSent.HasChangedLately(Value, onlyChanges: true))
                param.Value = Value;
        }

        /// <inheritdoc cref="TrySetParam(ShortVector2Param)"/>
        public void TrySetParam(ShortDirectionParam param)
        {
            if (_lastSent.HasChangedLately(Value, onlyChanges: true))
                param.Value = Value;
        }
    }

    public sealed class CachedByteData
    {
        private Reported<byte> _lastSent;

        public byte Value { get; set; }

        /// <summary>Sets the parameter if the value has changed recently.</summary>
        public void TrySetParam(ByteParam param)
        {
            if (_lastSent.HasChangedLately(Value, onlyChanges: true))
                param.Value = Value;
        }
    }
}
