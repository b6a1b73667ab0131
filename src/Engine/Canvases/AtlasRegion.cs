namespace Korvu.Engine.Canvases;

/// <summary>The position of a picture in an atlas page. Texture coordinates start at the upper left corner.</summary>
public readonly record struct AtlasRegion(AtlasPage Page, Vector2 UpperLeft, Vector2 LowerRight);
