using System.Numerics;
using Vector3 = Vek.Core.Geometry.Vector3;

namespace Vek.Engine.Drawing;

/// <summary>The camera data of one render pass. Each pass has a unique number.</summary>
internal readonly record struct DrawnView(int Number, Matrix4x4 ViewProjection, Vector3 Eye, Vector3 Right, Vector3 Up);
