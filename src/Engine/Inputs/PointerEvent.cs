namespace Korvu.Engine.Inputs;

/// <summary>
/// Where the pointer is on the screen, and how far it has come since the frame before and since it was pressed.
/// </summary>
public readonly record struct PointerEvent(Vector2 Position, Vector2 Delta, Vector2 PressPosition);
