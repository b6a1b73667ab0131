namespace Korvu.Engine.Modelling;

/// <summary>
/// A solid body. The function returns the distance from a point to its surface, which is negative inside the body.
/// </summary>
public delegate float Solid(Vector3 point);
