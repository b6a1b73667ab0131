namespace Korvu.Engine.Text;

/// <summary>Characters that are drawn as one sign; its advance counts in parts of the type size. Blanks have no glyph.</summary>
readonly record struct Cluster(int Start, int Length, float Advance, Glyph? Glyph);
