using Raylib_cs;

namespace Vek.Engine.Drawing;

/// <summary>The places of all instances of a picture, handed over at once.</summary>
internal sealed class InstanceBuffer
{
    private const int Rows = 3;

    private Placement[] _placements = new Placement[256];
    private uint _buffer;
    private int _room;

    public unsafe void Fill(DrawList list)
    {
        if (list.Count > _placements.Length)
            _placements = new Placement[list.Count * 2];

        for (var i = 0; i < list.Count; i++)
            _placements[i] = list[i].Placement;

        fixed (Placement* start = _placements)
        {
            if (_placements.Length > _room)
            {
                GraphicsBin.Drop(GraphicsBin.Kind.VertexBuffer, _buffer);
                _buffer = Rlgl.LoadVertexBuffer(start, _placements.Length * Placement.Size, true);
                _room = _placements.Length;
            }
            else if (list.Count > 0)
            {
                Rlgl.UpdateVertexBuffer(_buffer, start, list.Count * Placement.Size, 0);
            }
        }
    }

    /// <summary>Has the bound mesh read its places from this instance on.</summary>
    public void PointTo(int first)
    {
        Rlgl.EnableVertexBuffer(_buffer);
        for (var row = 0; row < Rows; row++)
        {
            var slot = VertexSlot.Placement + (uint)row;
            Rlgl.SetVertexAttribute(slot, 4, Rlgl.FLOAT, false, Placement.Size, first * Placement.Size + row * 16);
            Rlgl.EnableVertexAttribute(slot);
            Rlgl.SetVertexAttributeDivisor(slot, 1);
        }
    }
}
