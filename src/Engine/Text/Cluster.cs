namespace Korvu.Engine.Text;

/// <summary>
/// One or more characters that are drawn as one glyph. Spaces have no glyph. The advance is the distance to the next
/// cluster, relative to the font size.
/// </summary>
readonly record struct Cluster(int Start, int Length, float Advance, Glyph? Glyph);
