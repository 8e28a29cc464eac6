using Vek.Network.TransmitProtocol;

namespace Vek.Toolkit.Cloud;

// The engine uses the framework's vector types, so scene values share their parameters' wire format and code.

/// <summary>A 2D vector of the scene: x and y as floats.</summary>
public sealed class SceneVector2Param(bool isOptional = false) : Vector2Param(isOptional);

/// <summary>A 3D vector of the scene: x, y and z as floats.</summary>
public sealed class SceneVector3Param(bool isOptional) : Vector3Param(isOptional);

/// <summary>A rotation of the scene: x, y, z and w as floats.</summary>
public sealed class SceneQuaternionParam(bool isOptional) : QuaternionParam(isOptional);
