/*
 * Turns cameras, queued paint requests and UI renderers into render passes. A pass fills the one
 * shared List through Collect or Add; EndPass then sorts it, uploads its matrices to Instances and
 * draws it in batches. DrawFrame paints the queued textures first and then renders the cameras,
 * while DrawOverCanvas draws the renderers with a RectTransform in pixel coordinates. Because List
 * and Instances are shared, one pass must end before the next begins. Before rendering, raylib's
 * batch is flushed, and afterwards its default state is restored.
 */
using System.Numerics;
using Raylib_cs;
using Vek.Engine.Cameras;
using Vek.Engine.Device;
using Vek.Engine.Hosting;
using Vek.Engine.UI;
using Material = Vek.Engine.Materials.Material;
using RenderTexture = Vek.Engine.Materials.RenderTexture;
using Vector2 = Vek.Core.Geometry.Vector2;
using Vector3 = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Drawing;

/// <summary>Renders the scene through all cameras: render textures first, then the screen.</summary>
internal static class SceneDrawing
{
    private static readonly DrawList List = new();
    private static readonly InstanceBuffer Instances = new();
    private static readonly EdgeSmoother Smoother = new();
    private static readonly StillFrame Still = new();
    private static readonly List<Camera> Cameras = [];
    private static readonly Comparison<Camera> ByOrder = Compare;

    private static readonly List<(RenderTexture Target, Material Paint)> ToPaint = [];
    private static readonly Lazy<Meshes.Mesh> FullScreenQuad = new(BuildFullScreenQuad);

    /// <summary>
    /// A new number per view makes each program upload its scene-wide uniforms again, because
    /// ShaderProgram compares it with the number it saw last.
    /// </summary>
    private static int _passNumber;

    public static void Join(EngineHost host)
    {
        if (host is WindowedHost)
            SoftwareDrawing.KeepMemory();

        host.AddSystem(FramePhase.Draw, DrawFrame);
        host.AddSystem(FramePhase.Draw, DrawOverCanvas, 150);
        host.AddSystem(FramePhase.EndOfFrame, DebugDraw.RemoveExpired);
    }

    /// <summary>Releases rendering state before the window closes.</summary>
    public static void Leave()
    {
        ToPaint.Clear();
        Still.Clear();
        DebugDraw.Reset();
        GraphicsHandle.InvalidateAll();
    }

    /// <summary>Queues filling a render texture with a material; it happens before the next frame is rendered.</summary>
    public static void Paint(RenderTexture target, Material paint) => ToPaint.Add((target, paint));

    /// <summary>Fills a render texture with a material at once. Needs a window, and must not be called inside a render pass.</summary>
    public static void PaintAlone(RenderTexture target, Material paint)
    {
        Rlgl.DrawRenderBatchActive();
        PaintNow(target, paint);
        RestoreDefaultState();
    }

    private static void DrawFrame()
    {
        GraphicsHandle.FreeDropped();
        SceneLight.Current.Apply();
        Cameras.Clear();
        Cameras.AddRange(Camera.All);
        Cameras.Sort(ByOrder);
        if (Cameras.Count == 0 && ToPaint.Count == 0)
            return;

        RenderSettings.MeasureFrameRate();
        Rlgl.DrawRenderBatchActive();
        foreach (var (target, paint) in ToPaint)
            PaintNow(target, paint);

        ToPaint.Clear();
        foreach (var camera in Cameras)
        {
            // A hidden scene skips only the cameras that draw to the screen; render textures are
            // still updated.
            if (camera.Target != null || !UI.BlurredBackdrop.HidesScene)
                Draw(camera);
        }

        RestoreDefaultState();
    }

    private static int Compare(Camera a, Camera b)
    {
        // False sorts before true, so cameras with a target come first and their textures are
        // ready when a screen camera shows them. Within each group the lower Order goes first.
        var byTarget = (a.Target == null).CompareTo(b.Target == null);
        return byTarget != 0 ? byTarget : a.Order.CompareTo(b.Order);
    }

    private static void Draw(Camera camera)
    {
        var place = camera.Transform;
        List.Begin(new DrawnView(++_passNumber, camera.ViewProjection, place.Position, place.Right, place.Up));
        Collect(camera.Layers, isOnCanvas: false);
        if (camera.Target != null)
        {
            Render(camera);
        }
        else if (!camera.ReusesUnchangedFrame)
        {
            Still.Clear();
            Render(camera);
        }
        else if (Still.Matches(List, camera.Background))
        {
            Still.Show();
        }
        else
        {
            Render(camera);
            Still.CaptureIfUnchanged();
        }
    }

    private static void Render(Camera camera)
    {
        var target = camera.Target ?? (RenderSettings.HasSmoothEdges ? Smoother.GetSceneTarget() : null);
        BeginPass(target, camera.Background);
        EndPass(target, List.View);
        // The two differ only if the smoother supplied the target. Release follows EndPass, when
        // the window's framebuffer is bound again.
        if (target != camera.Target)
            Smoother.Release();
    }

    /// <summary>Adds the renderers on the given layers to the draw list. Returns whether any is visible.</summary>
    private static bool Collect(uint layers, bool isOnCanvas)
    {
        var renderers = Renderer.All;
        for (var i = 0; i < renderers.Count; i++) // foreach would allocate an enumerator
        {
            var renderer = renderers[i];
            // The shift binds tighter than the mask: with layers 0b101, layer 2 gives 1 and
            // passes, while layer 1 gives 0.
            if ((layers >> renderer.Object.Layer & 1) != 0 && renderer.Transform is RectTransform == isOnCanvas)
                renderer.Collect(List);
        }

        return List.Count > 0;
    }

    /// <summary>
    /// Renders the renderers that belong to the UI, such as confetti, on top of the canvas. Their coordinates are screen pixels.
    /// </summary>
    private static void DrawOverCanvas()
    {
        var (width, height) = (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        // Maps pixel (0, 0) to (-1, -1) and (width, height) to (1, 1), as the translation is in
        // the last row. Depth becomes z * 1e-6 - 0.9, so the eye's z of -100,000 lands on -1, the
        // near plane.
        var pixels = new Matrix4x4(2f / width, 0f, 0f, 0f, 0f, 2f / height, 0f, 0f, 0f, 0f, 1e-6f, 0f, -1f, -1f, -0.9f, 1f);
        var eye = new Vector3(width * 0.5f, height * 0.5f, -100_000f);
        var view = new DrawnView(++_passNumber, pixels, eye, Vector3.Right, Vector3.Up);
        List.Begin(view);
        if (!Collect(Camera.AllLayers, isOnCanvas: true))
            return;

        // What raylib still holds in its batch must be drawn first, or it would later land on top
        // of these renderers. BeginPass is not called, because it would clear the canvas.
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthTest();
        EndPass(null, view);
        RestoreDefaultState();
    }

    private static void PaintNow(RenderTexture target, Material paint)
    {
        var view = new DrawnView(++_passNumber, Matrix4x4.Identity, Vector3.Zero, Vector3.Right, Vector3.Up);
        BeginPass(target, Color.Clear);
        List.Begin(view);
        List.Add(FullScreenQuad.Value, paint, WorldMatrix.Identity);
        EndPass(target, view);
    }

    private static void EndPass(RenderTexture? target, in DrawnView view)
    {
        // Sorting has to precede Fill: batches address matrices by list position, so a later sort
        // would give objects each other's transforms.
        List.Sort();
        Instances.Fill(List);
        Draw(view);
        if (target == null)
            return;

        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
    }

    private static void BeginPass(RenderTexture? target, Color background)
    {
        var (width, height) = target?.DrawnSize ?? (DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
        if (target != null)
            Rlgl.EnableFramebuffer(target.Framebuffer);

        Rlgl.Viewport(0, 0, width, height);
        DrawState.Reset(); // or the cached depth state of the previous pass would be stale
        Rlgl.EnableDepthTest();
        // Clearing depth obeys the depth mask, so the mask must be on before ClearScreenBuffers,
        // or old depths would stay.
        Rlgl.EnableDepthMask();
        Rlgl.ClearColor(Byte(background.R), Byte(background.G), Byte(background.B), Byte(background.A));
        Rlgl.ClearScreenBuffers();
    }

    /// <summary>
    /// Adding 0.5 rounds instead of truncating: 0.5 becomes 128, and 1 gives 255.5, which is cut to
    /// 255.
    /// </summary>
    private static byte Byte(float value) => (byte)(Math.Clamp(value, 0f, 1f) * 255f + 0.5f);

    private static void Draw(in DrawnView view)
    {
        // RestoreDefaultState and raylib change the bound program without telling the cache, and
        // Use would then skip a binding that is needed.
        ShaderProgram.Invalidate();
        Material? last = null;
        for (var i = 0; i < List.Count;)
        {
            ref readonly var item = ref List[i];
            // Starts one depth pre-pass per run of fading items in the same queue, before the
            // run's first item is drawn in colour.
            if (item.IsFading && (i == 0 || !List[i - 1].IsFading || List[i - 1].Material.Queue != item.Material.Queue))
                DrawDepthOfFading(i, view);

            // Only neighbours are joined, so the sort decides how well items batch: if A and B
            // can't share a draw, A, A, B, A takes three.
            var count = 1;
            while (i + count < List.Count && List[i + count].CanBatchWith(item))
                count++;

            // Must follow the pre-pass, which leaves depth-only state behind.
            DrawState.Set(item.Material.Shader, item.IsFading, item.IsMirrored);
            var program = ShaderProgram.Of(item.Material.Shader);
            program.Use(view);
            if (item.Material != last)
                program.Apply(item.Material);

            last = item.Material;
            Draw(item.Mesh, i, count);
            i += count;
        }
    }

    /// <summary>Depth pre-pass for fading objects, so that only their nearest surface shows and not their insides.</summary>
    private static void DrawDepthOfFading(int start, in DrawnView view)
    {
        var queue = List[start].Material.Queue;
        for (var i = start; i < List.Count && List[i].IsFading && List[i].Material.Queue == queue; i++)
        {
            DrawState.SetDepthOnly(List[i].IsMirrored);
            // The same program and material values as in the colour pass put the vertices in the
            // same places, so the depths agree.
            var program = ShaderProgram.Of(List[i].Material.Shader);
            program.Use(view);
            program.Apply(List[i].Material);
            Draw(List[i].Mesh, i, 1);
        }
    }

    private static unsafe void Draw(Meshes.Mesh mesh, int first, int count)
    {
        // The mesh is bound first because attribute pointers are recorded in the bound vertex
        // array. PointTo also carries the offset, as the draw calls take no first instance.
        mesh.Bind();
        Instances.PointTo(first);
        if (mesh.IndexCount > 0)
            Rlgl.DrawVertexArrayElementsInstanced(0, mesh.IndexCount, null, count);
        else
            Rlgl.DrawVertexArrayInstanced(0, mesh.VertexCount, count);
    }

    /// <summary>Builds a full-target quad, slightly oversized because ground shaders pull vertices a little towards the camera.</summary>
    private static Meshes.Mesh BuildFullScreenQuad()
    {
        // About 1.004, so a corner scaled by 0.996 still reaches 1, the target's border. Texture
        // coordinates use the unscaled x: -1 gives 0 and 1 gives 1.
        const float edge = 1f / 0.996f;
        return new Meshes.Mesh("sheet", [Corner(-1f, -1f), Corner(-1f, 1f), Corner(1f, 1f), Corner(1f, -1f)], [0, 1, 2, 0, 2, 3]);

        static Meshes.Vertex Corner(float x, float y) =>
            new(new Vector3(x * edge, y * edge, 0f), Vector3.Forward, Color.White, new Vector2(x * 0.5f + 0.5f, y * 0.5f + 0.5f));
    }

    /// <summary>Restores raylib's default GL state for the canvas and the window.</summary>
    private static void RestoreDefaultState()
    {
        DrawState.Reset();
        Rlgl.DisableDepthTest();
        // Unbound so that later attribute setup can't alter the last mesh's vertex array.
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.Viewport(0, 0, DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight);
    }
}
