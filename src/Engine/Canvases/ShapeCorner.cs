namespace Korvu.Engine.Canvases;

/// <summary>The texture coordinates <c>Uv</c> start at the upper left of the texture.</summary>
public record struct ShapeCorner(Vector3 Position, Vector2 Uv, Color32 Color);
