namespace Korvu.Engine.Canvases;

/// <summary>The texture coordinates <c>Uv</c> start at the upper left of the texture.</summary>
public record struct QuadCorner(Vector3 Position, Vector2 Uv, Color32 Color);
