namespace Korvu.Engine.Inputs;

/// <summary>
/// The position of the pointer on the screen, its movement since the last frame, and where it was pressed.
/// </summary>
public readonly record struct PointerEvent(Vector2 Position, Vector2 Delta, Vector2 PressPosition);
