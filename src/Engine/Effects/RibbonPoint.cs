namespace Korvu.Engine.Effects;

/// <summary>A point of a ribbon, with its width, its colour and the texture coordinates of both edges.</summary>
readonly record struct RibbonPoint(Vector3 Position, float Width, Color32 Color, Vector2 UvLeft, Vector2 UvRight);
