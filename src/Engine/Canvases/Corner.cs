namespace Korvu.Engine.Canvases;

/// <summary>A corner of a quad: its position, its texture coordinate from the upper left, and its colour.</summary>
public record struct Corner(Vector3 Position, Vector2 Uv, Color32 Color);
