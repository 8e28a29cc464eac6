using Vek.Core.Numbers;
using Vek.Network.TransmitProtocol;

namespace Vek.Simulation.Messages;

/// <summary>The quantization ranges of battle messages. Values outside a range are clamped.</summary>
public static class Converters
{
    public static ShortFloatConverter PositionConverter { get; } = new(-350, 350);

    public static ShortFloatConverter AimConverter { get; } = new(-50, 50);

    public static ShortFloatConverter MoveInputConverter { get; } = new(-1, 1);

    public static ShortFloatConverter ZeroOneConverter { get; } = new(0, 1);

    public static ByteFloatConverter RamDamageModifierConverter { get; } = new(0, 3, "ram damage modifier");

    /// <summary>Creates an optional vector parameter with the same range for both components.</summary>
    internal static ShortVector2Param Optional(ShortFloatConverter converter) => new(converter, converter, isOptional: true);

    public static class Ammo
    {
        public static ShortFloatConverter VelocityConverter { get; } = new(-200, 200);
    }

    public static class Grenade
    {
        /// <summary>The range of grenade timings, in seconds.</summary>
        public static ShortFloatConverter TimeConverter { get; } = new(0, 30);
    }
}
