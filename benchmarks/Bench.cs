using System.Globalization;

namespace Grimtread.Bench;

/// <summary>One benchmark: <c>./bench NAME</c> runs it alone, in Release and in less than 50 seconds.</summary>
public abstract class Bench
{
    public abstract string Name { get; }

    /// <summary>One-line description of the benchmark's headline figure.</summary>
    public abstract string Summary { get; }

    /// <summary>Measures and prints its figures, the headline last.</summary>
    public abstract void Run();

    protected static void Figure(string name, double number, string unit) =>
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name} = {number:0.####} {unit}"));
}
