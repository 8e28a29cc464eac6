using Vek.Core.Geometry;

namespace Grimtread.Client.Hud.Overheads;

/// <summary>Cycles each character's damage numbers through eight offsets, so that consecutive numbers don't cover each other.</summary>
internal sealed class DamageWidgetPresetPosition
{
    private const int SlotCount = 20;

    private static readonly Vector2[] Offsets =
        [new(-70, 145), new(-35, 165), new(35, 145), new(70, 165), new(-60, 165), new(-25, 145), new(45, 165), new(80, 145)];

    private readonly object?[] _characters = new object?[SlotCount];
    private readonly int[] _counters = new int[SlotCount];
    private int _slotsHandedOut;

    /// <summary>Returns the character's next offset. A character without a slot takes over the oldest one.</summary>
    public Vector2 Get(object character)
    {
        var slot = Array.IndexOf(_characters, character);
        if (slot < 0)
        {
            slot = _slotsHandedOut++ % SlotCount;
            (_characters[slot], _counters[slot]) = (character, 0);
        }

        return Offsets[_counters[slot]++ % Offsets.Length];
    }
}
