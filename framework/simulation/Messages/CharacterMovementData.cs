using Vek.Core.Geometry;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>
/// What a client's character does at the moment. It remembers what the server was told, and tells a change a few times because any of the
/// reports may get lost.
/// </summary>
public sealed class CharacterMovementData
{
    public CharacterCachedData Position { get; } = new();

    public CharacterCachedData Direction { get; } = new();

    public CharacterCachedData Aim { get; } = new();

    public CharacterCachedData MoveInput { get; } = new();

    public bool IsAiming { get; set; }

    /// <summary>For the game.</summary>
    public CachedByteData UserData { get; } = new();

    public sealed class CharacterCachedData
    {
        private Reported<Vector2> _told;

        public Vector2 Value { get; set; }

        /// <summary>Sets the parameter when the server has to hear of the value.</summary>
        public void TrySetParam(ShortVector2Param param)
        {
            if (_told.HasChangedLately(Value, onlyChanges: true))
                param.Value = Value;
        }

        /// <inheritdoc cref="TrySetParam(ShortVector2Param)"/>
        public void TrySetParam(ShortDirectionParam param)
        {
            if (_told.HasChangedLately(Value, onlyChanges: true))
                param.Value = Value;
        }
    }

    public sealed class CachedByteData
    {
        private Reported<byte> _told;

        public byte Value { get; set; }

        /// <summary>Sets the parameter when the server has to hear of the value.</summary>
        public void TrySetParam(ByteParam param)
        {
            if (_told.HasChangedLately(Value, onlyChanges: true))
                param.Value = Value;
        }
    }
}
