using Grimtread.Client.Art.Hangar;
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.UI;

namespace Grimtread.Client.Unplaced.Boxes;

/// <summary>The image of the closed crate on the opening screen, rendered from the hangar's model when it is first needed.</summary>
public static class RewardBoxPortrait
{
    private const int Width = 600;
    private const int Height = 540;

    private static readonly Quaternion Pose = Quaternion.Euler(-28f, 0f, 0f) * Quaternion.Euler(0f, 40f, 0f);

    // The camera looks down on the crate, so its sides face a little downward: they need light from below and from the front.
    private static readonly SceneLight Light = new()
    {
        SunDirection = new Vector3(-0.5f, 0.5f, -0.7f).Normalized,
        Sun = new Color(0.6f, 0.54f, 0.42f),
        Sky = new Color(0.62f, 0.64f, 0.7f),
        Ground = new Color(0.66f, 0.64f, 0.66f),
    };

    public static Sprite Sprite { get; } = Sprite.FromTexture("reward box", new Vector2(Width, Height), Render);

    private static Texture Render()
    {
        var (box, posed) = (new MeshBuilder(), new MeshBuilder());
        for (var side = 0; side < 4; side++)
        {
            var facing = Quaternion.Euler(0f, side * 90f, 0f);
            using (box.At(facing * new Vector3(0f, 0f, RewardBoxModel.HalfWidth), facing))
                box.Add(RewardBoxModel.Wall);
        }

        using (box.At(Vector3.Up * RewardBoxModel.Height))
            box.Add(RewardBoxModel.Lid);
        new ShadeBaker(box).Darken(box, 0.2f, 0.7f);
        using (posed.At(Vector3.Zero, Pose))
            posed.Add(box);

        return MeshRasterizer.Render(
            "reward box", Width, Height,
            (posed.Build("reward box"), static (normal, color, _) => Light.On(color, normal).WithAlpha(1f)));
    }
}
