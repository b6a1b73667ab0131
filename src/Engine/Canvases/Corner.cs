namespace Korvu.Engine.Canvases;

/// <summary>
/// One corner of a quad: its place, the point of the picture there, counted from the upper left, and its colour.
/// </summary>
public record struct Corner(Vector3 Position, Vector2 Uv, Color32 Color);
