using Korvu.Engine.Canvases;

namespace Korvu.Engine.Text;

/// <summary>
/// The picture of one shaped cluster: a letter, or letters and marks that join into one sign.
/// Corners count in parts of the type size from the pen, y up.
/// </summary>
public sealed record Glyph(AtlasRegion Region, Vector2 Min, Vector2 Max);
