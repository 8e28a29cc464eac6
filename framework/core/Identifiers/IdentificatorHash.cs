/*
 * Packs a 30-bit number into six symbols of five bits each, taken from Mask. Encode offsets the
 * ID, picks the symbols, then shuffles the last five with the first as key. That first symbol
 * stays in place, so Decode can derive the same exchanges and undo them. Both directions need the
 * same Mask, with at least 32 symbols.
 */
using Vek.Core.Settings;

namespace Vek.Core.Identifiers;

/// <summary>Converts between a user ID and the six-character code that players share. This is obfuscation, not encryption.</summary>
public static class IdentificatorHash
{
    private const int CodeLength = 6;
    private const int BitsPerSymbol = 5;
    private const int IdLimit = 1 << 30;

    private static string Mask => SharedSecrets.Current.Mask;

    public static string Encode(int identificator)
    {
        // IDs from 0 to 1073741823 survive the round trip, because adding half the range twice is
        // a full turn. ID 5 becomes 536870917 here, and Decode gets 1073741829 % 1073741824 = 5.
        var bits = (identificator + IdLimit / 2) % IdLimit;
        var symbols = new char[CodeLength];
        for (var i = 0; i < CodeLength; i++)
            symbols[i] = Mask[(bits >> (BitsPerSymbol * i)) & 31];

        return symbols[0] + Shuffle(new string(symbols, 1, CodeLength - 1), (byte)symbols[0]);
    }

    /// <summary>Converts a code to a user ID. The result is meaningful only if <see cref="IsValid"/> accepts the code.</summary>
    public static int Decode(string data)
    {
        data = data.ToUpperInvariant();
        var symbols = data[0] + DeShuffle(data[1..], (byte)data[0]);
        var bits = 0;
        // Runs backwards because Encode put the lowest five bits first.
        for (var i = symbols.Length - 1; i >= 0; i--)
        {
            var index = Mask.IndexOf(symbols[i]);
            if (index >= 0)
                bits = index | (bits << BitsPerSymbol);
        }

        return (bits + IdLimit / 2) % IdLimit;
    }

    public static bool IsValid(string? hash) => hash is { Length: CodeLength } && hash.ToUpperInvariant().All(Mask.Contains);

    public static string Shuffle(string toShuffle, byte key)
    {
        var symbols = toShuffle.ToCharArray();
        var exchanges = GetShuffleExchanges(symbols.Length, key);
        for (var i = 0; i < exchanges.Length; i++)
            Exchange(symbols, symbols.Length - 1 - i, exchanges[i]);

        return new string(symbols);
    }

    public static string DeShuffle(string shuffled, byte key)
    {
        var symbols = shuffled.ToCharArray();
        var exchanges = GetShuffleExchanges(symbols.Length, key);
        // Each exchange is its own inverse, so repeating them in reverse order restores the text.
        for (var i = exchanges.Length - 1; i >= 0; i--)
            Exchange(symbols, symbols.Length - 1 - i, exchanges[i]);

        return new string(symbols);
    }

    /// <summary>
    /// Size 5 and key 65 give 0, 1, 2, 1, which turns "abcde" into "edcba". The key must not be
    /// negative, since the results serve as indexes.
    /// </summary>
    public static int[] GetShuffleExchanges(int size, int key)
    {
        var exchanges = new int[Math.Max(0, size - 1)];
        for (var i = 0; i < exchanges.Length; i++)
            exchanges[i] = key % (size - i);

        return exchanges;
    }

    private static void Exchange(char[] symbols, int a, int b) => (symbols[a], symbols[b]) = (symbols[b], symbols[a]);
}
