namespace Korvu.Engine.Canvases;

/// <summary>
/// The part of an atlas page that contains a picture. Its corners are fractions of the page's size,
/// measured from the upper left corner of the page.
/// </summary>
public readonly record struct AtlasRegion(AtlasPage Page, Vector2 UpperLeft, Vector2 LowerRight);
