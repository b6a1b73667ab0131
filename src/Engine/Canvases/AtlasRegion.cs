namespace Korvu.Engine.Canvases;

/// <summary>A picture's place on an atlas page. The corners are fractions of the page's size.</summary>
public readonly record struct AtlasRegion(AtlasPage Page, Vector2 UpperLeft, Vector2 LowerRight);
