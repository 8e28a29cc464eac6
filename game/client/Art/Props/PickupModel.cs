using Vek.Engine.Drawing;
using Vek.Engine.Meshes;

namespace Grimtread.Client.Art.Props;

/// <summary>A token's mesh, built on first use, and the colour of its glow.</summary>
public sealed class PickupModel(string name, Color color, Action<MeshBuilder> symbol)
{
    public Color Color => color;

    public Mesh Mesh => field ??= PickupModels.BuildToken(name, color, symbol);

    public void AddSymbol(MeshBuilder mesh) => symbol(mesh);
}
