/*
 * Collects the world matrices of a draw list into one dynamic vertex buffer, from which instanced
 * draws read one matrix per instance. Fill must run once the list has its final order and before
 * PointTo, whose index is a position in that list.
 */
using Raylib_cs;

namespace Vek.Engine.Drawing;

/// <summary>The vertex buffer that holds the world matrices of all instances in a render pass.</summary>
internal sealed class InstanceBuffer
{
    private const int Rows = 3;

    private WorldMatrix[] _matrices = new WorldMatrix[256];
    private GraphicsHandle _buffer = new(GraphicsKind.VertexBuffer);
    private int _capacity;

    public unsafe void Fill(DrawList list)
    {
        if (list.Count > _matrices.Length)
            _matrices = new WorldMatrix[list.Count * 2];

        for (var i = 0; i < list.Count; i++)
            _matrices[i] = list[i].WorldMatrix;

        fixed (WorldMatrix* start = _matrices)
        {
            // Capacity follows the array, not the list: 300 items make an array of 600, and later
            // lists of up to 600 only update the buffer.
            if (_buffer.Number == 0 || _matrices.Length > _capacity)
            {
                _buffer.Drop();
                _buffer.Number = Rlgl.LoadVertexBuffer(start, _matrices.Length * WorldMatrix.Size, true);
                _capacity = _matrices.Length;
            }
            else if (list.Count > 0)
            {
                Rlgl.UpdateVertexBuffer(_buffer.Number, start, list.Count * WorldMatrix.Size, 0);
            }
        }
    }

    /// <summary>Points the bound mesh's instance attributes at the matrix with index <paramref name="first"/>.</summary>
    public void PointTo(int first)
    {
        Rlgl.EnableVertexBuffer(_buffer.Number);
        for (var row = 0; row < Rows; row++)
        {
            var slot = VertexSlot.InstanceMatrix + (uint)row;
            Rlgl.SetVertexAttribute(slot, 4, Rlgl.FLOAT, false, WorldMatrix.Size, first * WorldMatrix.Size + row * 16);
            Rlgl.EnableVertexAttribute(slot);
            // A divisor of 1 advances the row once per instance instead of once per vertex.
            Rlgl.SetVertexAttributeDivisor(slot, 1);
        }
    }
}
