namespace Korvu.Engine.Canvases;

/// <summary>A picture inside an atlas page; texture coordinates count from the upper left corner.</summary>
public readonly record struct AtlasRegion(AtlasPage Page, Vector2 UpperLeft, Vector2 LowerRight);
