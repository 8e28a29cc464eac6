using System.Numerics;
using Vek.Engine.Device;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Objects;
using Rect = Vek.Core.Geometry.Rect;
using Vector2 = Vek.Core.Geometry.Vector2;
using Vector3 = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Cameras;

/// <summary>Renders the scene along its object's forward axis, to the screen or to a render texture.</summary>
public sealed class Camera : Component
{
    /// <summary>A layer mask that includes every layer.</summary>
    public const uint AllLayers = uint.MaxValue;

    private static readonly List<Camera> EnabledCameras = [];

    /// <summary>The most recently enabled camera that renders to the screen, or null.</summary>
    public static Camera? Main => EnabledCameras.FindLast(static camera => camera.Target == null);

    /// <summary>Vertical field of view in degrees.</summary>
    public float FieldOfView { get; set; } = 40f;

    /// <summary>Height of the orthographic view in world units, or null for a perspective camera.</summary>
    public float? OrthographicHeight { get; set; }

    /// <summary>Distance of the near clip plane.</summary>
    public float Near { get; set; } = 0.5f;

    /// <summary>Distance of the far clip plane.</summary>
    public float Far { get; set; } = 100f;

    /// <summary>The clear colour. With alpha below 1, a render texture's background stays transparent.</summary>
    public Color Background { get; set; } = Color.Black;

    /// <summary>The texture to render to, or null for the screen.</summary>
    public RenderTexture? Target { get; set; }

    /// <summary>Mask of the layers to render: bit n stands for layer n.</summary>
    public uint Layers { get; set; } = AllLayers;

    /// <summary>Render order: higher is later. Cameras with a <see cref="Target"/> always render before screen cameras.</summary>
    public int Order { get; set; }

    /// <summary>
    /// Shows the previous frame again while the view and the visible meshes, transforms and materials stay the same. Only for the one
    /// camera on the screen, and not for scenes with shaders that animate by time or textures whose pixels change.
    /// </summary>
    public bool ReusesUnchangedFrame { get; set; }

    /// <summary>The viewport, in pixels from the lower left.</summary>
    public Rect PixelRect => Target == null
        ? new Rect(0f, 0f, DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight)
        : new Rect(0f, 0f, Target.Width, Target.Height);

    internal static IReadOnlyList<Camera> All => EnabledCameras;

    /// <summary>
    /// Transforms world space to clip space (x, y and z from -1 to 1 after the perspective divide). OpenGL looks down -z while the world's
    /// forward is +z, so this is the one place where z is mirrored.
    /// </summary>
    internal Matrix4x4 ViewProjection
    {
        get
        {
            var (right, up, forward, eye) = (Transform.Right, Transform.Up, Transform.Forward, Transform.Position);
            var view = new Matrix4x4(
                right.x, up.x, -forward.x, 0f,
                right.y, up.y, -forward.y, 0f,
                right.z, up.z, -forward.z, 0f,
                -Vector3.Dot(right, eye), -Vector3.Dot(up, eye), Vector3.Dot(forward, eye), 1f);
            return view * Projection;
        }
    }

    private Matrix4x4 Projection
    {
        get
        {
            var aspect = Aspect;
            var depth = Far - Near;
            if (OrthographicHeight is { } height)
            {
                return new Matrix4x4(
                    2f / (height * aspect), 0f, 0f, 0f,
                    0f, 2f / height, 0f, 0f,
                    0f, 0f, -2f / depth, 0f,
                    0f, 0f, -(Far + Near) / depth, 1f);
            }

            var scale = 1f / HalfHeight;
            return new Matrix4x4(
                scale / aspect, 0f, 0f, 0f,
                0f, scale, 0f, 0f,
                0f, 0f, -(Far + Near) / depth, -1f,
                0f, 0f, -2f * Far * Near / depth, 0f);
        }
    }

    private float Aspect
    {
        get
        {
            var rect = PixelRect;
            return rect.height > 0f ? rect.width / rect.height : 1f;
        }
    }

    /// <summary>Tangent of half the vertical field of view.</summary>
    private float HalfHeight => MathF.Tan(FieldOfView * 0.5f * Vector2.Deg2Rad);

    /// <summary>
    /// Projects a world point to pixels from the lower left, with the distance in front of the camera as z. Behind the camera z is
    /// negative, and x and y are meaningless.
    /// </summary>
    public Vector3 WorldToScreen(Vector3 point)
    {
        var flat = Vector4.Transform(new Vector4(point.x, point.y, point.z, 1f), ViewProjection);
        var rect = PixelRect;
        var w = flat.W == 0f ? float.Epsilon : flat.W;
        return new Vector3(
            rect.x + (flat.X / w * 0.5f + 0.5f) * rect.width,
            rect.y + (flat.Y / w * 0.5f + 0.5f) * rect.height,
            Vector3.Dot(point - Transform.Position, Transform.Forward));
    }

    /// <summary>Returns the ray through a pixel, with a normalized direction.</summary>
    public (Vector3 Start, Vector3 Direction) ScreenToRay(Vector2 pixel)
    {
        var rect = PixelRect;
        var x = ((pixel.x - rect.x) / rect.width * 2f - 1f) * Aspect;
        var y = (pixel.y - rect.y) / rect.height * 2f - 1f;
        var (right, up, forward, eye) = (Transform.Right, Transform.Up, Transform.Forward, Transform.Position);
        return OrthographicHeight is { } height
            ? (eye + (right * x + up * y) * (height * 0.5f), forward)
            : (eye, (forward + (right * x + up * y) * HalfHeight).Normalized);
    }

    /// <summary>
    /// Returns where the ray through a pixel hits the horizontal plane at <paramref name="height"/>, or null if it misses.
    /// </summary>
    public Vector3? ScreenToGround(Vector2 pixel, float height = 0f)
    {
        var (start, direction) = ScreenToRay(pixel);
        var along = direction.y == 0f ? -1f : (height - start.y) / direction.y;
        return along < 0f ? null : start + direction * along;
    }

    protected override void OnEnabled() => EnabledCameras.Add(this);

    protected override void OnDisabled() => EnabledCameras.Remove(this);
}
