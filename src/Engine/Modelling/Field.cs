namespace Korvu.Engine.Modelling;

/// <summary>
/// The distance from a point to the surface of a body, negative inside. Bodies are made, joined and cut as such
/// functions.
/// </summary>
public delegate float Field(Vector3 point);
