namespace Korvu.Engine.Inputs;

/// <summary>Positions are in pixels from the lower left corner of the window.</summary>
public readonly record struct PointerEvent(Vector2 Position, Vector2 Delta, Vector2 PressPosition);
