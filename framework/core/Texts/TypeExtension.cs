/*
 * Stateless extension methods that test strings for digits, walk a type's inheritance chain and
 * format numbers as Roman numerals or percentages.
 */
using System.Text;

namespace Vek.Core.Texts;

public static class TypeExtension
{
    /// <summary>
    /// Must stay in descending order with the subtractive pairs included, because the conversion is
    /// greedy: with "I" ahead of "IV", 4 would become "IIII".
    /// </summary>
    private static readonly (int Value, string Symbol)[] RomanSymbols =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"),
        (5, "V"), (4, "IV"), (1, "I"),
    ];

    /// <summary>Checks that a string contains only ASCII digits. True for an empty string.</summary>
    public static bool IsDigitsOnly(this string str) => str.All(char.IsAsciiDigit);

    /// <summary>The type and its base classes, nearest first.</summary>
    public static IEnumerable<Type> GetHierarchy(this Type type, bool exceptObjectType)
    {
        for (var current = type; current != null; current = current.BaseType)
        {
            if (!exceptObjectType || current != typeof(object))
                yield return current;
        }
    }

    public static string ToRomanString(this int number)
    {
        if (number is < 0 or > 3999)
            throw new ArgumentException("insert value between 1 and 3999");

        var text = new StringBuilder();
        foreach (var (value, symbol) in RomanSymbols)
        {
            // Repeats a symbol while it still fits: 1994 takes M (994 left), CM (94), XC (4) and
            // IV (0), giving "MCMXCIV".
            for (; number >= value; number -= value)
                text.Append(symbol);
        }

        return text.ToString();
    }

    /// <summary>
    /// The product isn't rounded, and its decimal separator follows the current culture: 0.125
    /// gives "12.5%" or "12,5%".
    /// </summary>
    public static string ToPercentsString(this float val) => val == 0 ? "0" : val * 100 + "%";
}
