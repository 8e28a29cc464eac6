using Vek.Core.Cleaning;
using Vek.Engine.Materials;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Owns a material that was created at run time and destroys it on clean-up.</summary>
public sealed class MaterialCleaner(Material material) : ICleanable
{
    private Material? _material = material;

    public void Cleanup()
    {
        _material?.Destroy();
        _material = null;
    }
}
