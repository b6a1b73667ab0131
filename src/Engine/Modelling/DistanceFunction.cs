namespace Korvu.Engine.Modelling;

/// <summary>
/// A solid body, described by the distance from any point to the body's surface. Inside the body, the distance is
/// negative.
/// </summary>
public delegate float DistanceFunction(Vector3 point);
