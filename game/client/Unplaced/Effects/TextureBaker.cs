using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;

namespace Grimtread.Client.Unplaced.Effects;

/// <summary>Renders a costly material into a texture once and shows that texture on the mesh renderer of its object.</summary>
public sealed class TextureBaker : Component
{
    private RenderTexture? _texture;

    public required Material Material { get; init; }

    public required Material FinalMaterial { get; init; }

    /// <summary>Width and height of the texture in pixels.</summary>
    public int Size { get; init; } = 2048;

    protected override void OnStarted()
    {
        _texture = new RenderTexture(Object.Name, Size, Size);
        _texture.Paint(Material);
        FinalMaterial.MainTexture = _texture;
        Get<MeshRenderer>()?.SharedMaterial = FinalMaterial;
    }

    protected override void OnDestroyed() => _texture?.Destroy();
}
