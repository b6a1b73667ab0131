namespace Korvu.Engine.Text;

/// <summary>
/// One or more characters that are drawn as one glyph. The advance is relative to the font size. Spaces have no glyph.
/// </summary>
readonly record struct Cluster(int Start, int Length, float Advance, Glyph? Glyph);
