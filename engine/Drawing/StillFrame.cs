using System.Numerics;
using Vek.Engine.Device;
using Vek.Engine.Materials;

namespace Vek.Engine.Drawing;

/// <summary>A snapshot of the screen camera's last frame, which replaces rendering for as long as its draw calls stay the same.</summary>
internal sealed class StillFrame
{
    private readonly List<DrawList.Draw> _draws = [];
    private Inputs _inputs;
    private RenderTexture? _snapshot;
    private bool _isUnchanged;
    private bool _hasSnapshot;

    /// <summary>Compares the frame with the previous one, and returns whether the snapshot still shows it.</summary>
    public bool Matches(DrawList list, Color background)
    {
        var versions = ShaderValues.Global.Version;
        _isUnchanged = list.Count == _draws.Count;
        for (var i = 0; i < list.Count; i++)
        {
            versions += list[i].Mesh.Version + list[i].Material.Version;
            _isUnchanged = _isUnchanged && list[i] == _draws[i];
        }

        var inputs = new Inputs(
            list.View.ViewProjection, background, DeviceInfo.ScreenWidth, DeviceInfo.ScreenHeight, RenderSettings.HasSmoothEdges, versions);
        _isUnchanged &= inputs == _inputs;
        if (_isUnchanged)
            return _hasSnapshot;

        (_inputs, _hasSnapshot) = (inputs, false);
        _draws.Clear();
        for (var i = 0; i < list.Count; i++)
            _draws.Add(list[i]);

        return false;
    }

    /// <summary>Copies the frame that was just rendered, if it equals the previous one: a scene in motion pays for no copy.</summary>
    public void CaptureIfUnchanged()
    {
        if (!_isUnchanged)
            return;

        if (_snapshot?.Width != _inputs.Width || _snapshot.Height != _inputs.Height)
        {
            _snapshot?.Destroy();
            _snapshot = new RenderTexture("still frame", _inputs.Width, _inputs.Height);
        }

        ScreenCopy.Blit(ScreenCopy.Screen, _snapshot.Framebuffer);
        _hasSnapshot = true;
    }

    public void Show() => ScreenCopy.Blit(_snapshot!.Framebuffer, ScreenCopy.Screen);

    /// <summary>Releases the snapshot, and the meshes and materials of the frame.</summary>
    public void Clear()
    {
        _snapshot?.Destroy();
        _draws.Clear();
        (_snapshot, _inputs, _hasSnapshot) = (null, default, false);
    }

    /// <param name="Versions">The sum of the mesh and material versions. They only grow, so any change alters it.</param>
    private readonly record struct Inputs(
        Matrix4x4 ViewProjection, Color Background, int Width, int Height, bool HasSmoothEdges, long Versions);
}
