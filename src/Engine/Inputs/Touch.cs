namespace Korvu.Engine.Inputs;

/// <summary>A touch or a mouse press in one frame. Positions are in pixels from the lower left corner.</summary>
public readonly record struct Touch(TouchPhase Phase, Vector2 Position, Vector2 Delta);
