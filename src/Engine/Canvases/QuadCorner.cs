namespace Korvu.Engine.Canvases;

/// <summary>A corner of a drawn shape. Texture coordinates start at the upper left of the texture.</summary>
public record struct QuadCorner(Vector3 Position, Vector2 Uv, Color32 Color);
