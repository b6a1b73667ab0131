namespace Korvu.Engine.Effects;

/// <summary>A point of a band, how broad it is there, and which points of the picture lie on its two edges.</summary>
readonly record struct RibbonPoint(Vector3 Place, float Width, Color32 Color, Vector2 UvLeft, Vector2 UvRight);
