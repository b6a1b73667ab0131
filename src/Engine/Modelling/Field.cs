namespace Korvu.Engine.Modelling;

/// <summary>
/// A body, described by the distance from any point to its surface. The distance is negative inside. Bodies can be
/// combined and cut by combining these functions.
/// </summary>
public delegate float Field(Vector3 point);
