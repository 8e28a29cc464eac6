/*
 * Extension methods that create child objects under a transform and return something to go on
 * with, so a model can be assembled in chained calls. AddMesh builds on AddChild, and its renderer
 * can be passed straight to Inactive.
 */
using Vek.Core.Geometry;
using Vek.Engine.Drawing;
using Vek.Engine.Materials;
using Vek.Engine.Meshes;
using Vek.Engine.Objects;

namespace Grimtread.Client.Art.Vehicles;

/// <summary>Shorthand for putting a model together from scene objects.</summary>
public static class ModelParts
{
    public static Transform AddChild(this Transform parent, string name, Vector3 position = default)
    {
        var child = new SceneObject(name, parent).Transform;
        child.LocalPosition = position;
        return child;
    }

    public static MeshRenderer AddMesh(
        this Transform parent, string name, Mesh? mesh, Material material, Vector3 position = default, Vector3? scale = null)
    {
        // The position is local to the parent. Scale is nullable because Vector3.One cannot be a
        // default argument; omitted, it means full size.
        var child = parent.AddChild(name, position);
        child.LocalScale = scale ?? Vector3.One;
        return child.Object.Add(new MeshRenderer { Mesh = mesh, SharedMaterial = material });
    }

    /// <summary>Deactivates the component's object and returns the component.</summary>
    public static T Inactive<T>(this T component) where T : Component
    {
        component.Object.SetActive(false);
        return component;
    }
}
