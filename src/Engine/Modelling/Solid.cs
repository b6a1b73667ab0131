namespace Korvu.Engine.Modelling;

/// <summary>
/// A solid body, described by the distance from any point to its surface. The distance is negative inside. Bodies can
/// be combined and cut by combining these functions.
/// </summary>
public delegate float Solid(Vector3 point);
