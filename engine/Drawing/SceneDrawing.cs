using Raylib_cs;
using Vek.Engine.Cameras;
using Material = Vek.Engine.Materials.Material;

namespace Vek.Engine.Drawing;

/// <summary>Draws the scene through all cameras: pictures for materials first, then the screen.</summary>
internal static class SceneDrawing
{
    private static readonly DrawList List = new();
    private static readonly InstanceBuffer Instances = new();
    private static readonly List<Camera> Cameras = [];
    private static readonly Comparison<Camera> ByOrder = Compare;

    private static int _pictureNumber;

    public static void DrawFrame()
    {
        GraphicsBin.Empty();
        SceneLight.Current.Apply();
        Cameras.Clear();
        Cameras.AddRange(Camera.All);
        Cameras.Sort(ByOrder);
        if (Cameras.Count == 0)
            return;

        Rlgl.DrawRenderBatchActive();
        foreach (var camera in Cameras)
            Draw(camera);

        LeaveToOthers();
    }

    private static int Compare(Camera a, Camera b)
    {
        var byTarget = (a.Target == null).CompareTo(b.Target == null);
        return byTarget != 0 ? byTarget : a.Order.CompareTo(b.Order);
    }

    private static void Draw(Camera camera)
    {
        StartPicture(camera);
        var place = camera.Transform;
        var view = new DrawnView(++_pictureNumber, camera.ViewProjection, place.Position, place.Right, place.Up);
        List.Begin(view);
        var renderers = Renderer.All;
        for (var i = 0; i < renderers.Count; i++) // no enumerator to take from the heap
        {
            if ((camera.Layers >> renderers[i].Object.Layer & 1) != 0)
                renderers[i].Collect(List);
        }

        List.Sort();
        Instances.Fill(List);
        Draw(view);
        if (camera.Target != null)
            Rlgl.DisableFramebuffer();
    }

    private static void StartPicture(Camera camera)
    {
        var (width, height) = camera.Target?.DrawnSize ?? (Rlgl.GetFramebufferWidth(), Rlgl.GetFramebufferHeight());
        if (camera.Target != null)
            Rlgl.EnableFramebuffer(camera.Target.Framebuffer);

        Rlgl.Viewport(0, 0, width, height);
        Rlgl.EnableDepthTest();
        Rlgl.EnableDepthMask();
        var color = camera.Background;
        Rlgl.ClearColor(Byte(color.R), Byte(color.G), Byte(color.B), Byte(color.A));
        Rlgl.ClearScreenBuffers();
    }

    private static byte Byte(float value) => (byte)(Math.Clamp(value, 0f, 1f) * 255f + 0.5f);

    private static void Draw(in DrawnView view)
    {
        ShaderProgram.Forget();
        Material? last = null;
        for (var i = 0; i < List.Count;)
        {
            ref readonly var item = ref List[i];
            if (item.IsFading && (i == 0 || !List[i - 1].IsFading || List[i - 1].Material.Queue != item.Material.Queue))
                DrawDepthOfFading(i, view);

            var count = 1;
            while (i + count < List.Count && List[i + count].IsLike(item))
                count++;

            var program = ShaderProgram.Of(item.Material.Shader);
            program.Use(view);
            if (item.Material != last)
                program.Apply(item.Material);

            last = item.Material;
            DrawState.Set(item.Material.Shader, item.IsFading, item.IsMirrored);
            Draw(item.Mesh, i, count);
            i += count;
        }
    }

    /// <summary>
    /// Things that fade as a whole show only their nearest surface, not their insides: their depth is laid down before their colour.
    /// </summary>
    private static void DrawDepthOfFading(int start, in DrawnView view)
    {
        var queue = List[start].Material.Queue;
        for (var i = start; i < List.Count && List[i].IsFading && List[i].Material.Queue == queue; i++)
        {
            var program = ShaderProgram.Of(List[i].Material.Shader);
            program.Use(view);
            program.Apply(List[i].Material);
            DrawState.SetDepthOnly(List[i].IsMirrored);
            Draw(List[i].Mesh, i, 1);
        }
    }

    private static unsafe void Draw(Meshes.Mesh mesh, int first, int count)
    {
        mesh.Bind();
        Instances.PointTo(first);
        if (mesh.IndexCount > 0)
            Rlgl.DrawVertexArrayElementsInstanced(0, mesh.IndexCount, null, count);
        else
            Rlgl.DrawVertexArrayInstanced(0, mesh.VertexCount, count);
    }

    /// <summary>The canvas and the window find everything as the drawing package leaves it.</summary>
    private static void LeaveToOthers()
    {
        DrawState.Reset();
        Rlgl.DisableDepthTest();
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.ActiveTextureSlot(0);
        Rlgl.DisableTexture();
        Rlgl.Viewport(0, 0, Rlgl.GetFramebufferWidth(), Rlgl.GetFramebufferHeight());
    }
}
