using Vek.Simulation.Characters;

namespace Vek.Simulation.Ammunition;

/// <summary>An area that a shot covers, worked out once.</summary>
public interface IActionFilter
{
    void Setup();

    /// <summary>The enemies that are in the area now. The next scan fills the same list.</summary>
    List<Character> Scan();
}
