using Vek.Core.Geometry;
using Vek.Engine.Meshes;

namespace Grimtread.Client.UI.Layout;

public static class MeshExtension
{
    /// <summary>Whether no face has the local point in front of it. Exact for closed convex meshes; points on a face are inside.</summary>
    public static bool IsPointInside(this Mesh mesh, Vector3 localPoint)
    {
        for (var i = 0; i < mesh.TriangleCount * 3; i += 3)
        {
            var normal = Vector3.Cross(Corner(i + 1) - Corner(i), Corner(i + 2) - Corner(i));
            if (Vector3.Dot(normal, localPoint - Corner(i)) > 0f)
                return false;
        }

        return true;

        Vector3 Corner(int i) => mesh.Vertices[mesh.Indices.IsEmpty ? i : mesh.Indices[i]].Position;
    }
}
