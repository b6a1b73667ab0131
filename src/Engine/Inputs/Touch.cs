namespace Korvu.Engine.Inputs;

/// <summary>One finger in one frame; the position counts in pixels from the lower left corner.</summary>
public readonly record struct Touch(TouchPhase Phase, Vector2 Position, Vector2 Delta);
