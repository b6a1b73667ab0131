namespace Korvu.Engine.Text;

/// <summary>One or more characters that are drawn as one glyph.</summary>
/// <param name="Advance">The distance to the next cluster, relative to the font size.</param>
/// <param name="Glyph">Null for spaces.</param>
readonly record struct Cluster(int Start, int Length, float Advance, GlyphShape? Glyph);
