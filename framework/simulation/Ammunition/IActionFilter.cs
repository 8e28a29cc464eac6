using Vek.Simulation.Characters;

namespace Vek.Simulation.Ammunition;

/// <summary>A shot's area of effect, computed once in <see cref="Setup"/>.</summary>
public interface IActionFilter
{
    void Setup();

    /// <summary>Returns the enemies currently in the area. The next scan reuses the list.</summary>
    List<Character> Scan();
}
