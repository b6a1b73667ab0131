namespace Korvu.Engine.Canvases;

/// <summary>The part of an atlas page that contains a picture. Coordinates start at the upper left corner.</summary>
public readonly record struct AtlasRegion(AtlasPage Page, Vector2 UpperLeft, Vector2 LowerRight);
