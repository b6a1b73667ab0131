/*
 * Loads fonts and turns text into clusters with advances and shapes. HarfBuzz chooses and places
 * the glyphs, Skia supplies their outlines, and MergeGlyphs joins the outlines of a cluster into
 * one GlyphShape, which is cached by GlyphKey. Fonts from files and from the system share the
 * static dictionary LoadedFonts, which is its own lock. The lock on an instance's buffer also
 * guards mergedGlyphs and the shaping, so clusters must only be created while holding it.
 */
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;
using Buffer = HarfBuzzSharp.Buffer;

namespace Korvu.Engine.Text;

/// <summary>Can be used on any thread.</summary>
public sealed class Font
{
    static readonly Dictionary<string, Font> LoadedFonts = [];
    static readonly Feature[] NoLigatures = [new Feature(Tag.Parse("liga"), 0), new Feature(Tag.Parse("clig"), 0)];

    /// <summary>
    /// Null is a valid entry: it marks glyphs that have no outline.
    /// </summary>
    readonly Dictionary<GlyphKey, GlyphShape?> mergedGlyphs = [];
    readonly ConcurrentDictionary<Rune, Font> fontsByCharacter = [];
    readonly Buffer buffer = new();
    readonly Face face;
    readonly HarfBuzzSharp.Font harfBuzzFont;
    readonly SKFont skiaFont;
    readonly float unitsPerEm;

    Font(string name, SKTypeface typeface)
    {
        Name = name;
        skiaFont = new SKFont(typeface, GlyphShape.PixelsPerEm)
        {
            Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None,
        };
        // HarfBuzz closes this stream.
        var fontStream = typeface.OpenStream(out var faceIndex);
        using var blob = fontStream.ToHarfBuzzBlob();
        face = new Face(blob, faceIndex);
        // HarfBuzz gets no other scale, so its positions are in these units and must be divided by
        // unitsPerEm to be relative to the font size.
        unitsPerEm = face.UnitsPerEm;
        harfBuzzFont = new HarfBuzzSharp.Font(face);
        harfBuzzFont.SetFunctionsOpenType();
        var metrics = skiaFont.Metrics;
        // In Skia, y points down and the ascent is negative. The sign is flipped to make it a
        // height.
        AscentInEm = -metrics.Ascent / GlyphShape.PixelsPerEm;
        DescentInEm = metrics.Descent / GlyphShape.PixelsPerEm;
        CapHeightInEm = metrics.CapHeight / GlyphShape.PixelsPerEm;
    }

    public string Name { get; }

    public float AscentInEm { get; }

    public float DescentInEm { get; }

    public float CapHeightInEm { get; }

    // The line height in the font files is too large.
    public float LineHeightInEm => 1.2f;

    public SKTypeface Typeface => skiaFont.Typeface!;

    public static Font SemiBold => Load("Baloo2_600SemiBold");

    public static Font ExtraBold => Load("Baloo2_800ExtraBold");

    public static Font Load(string name) =>
        TryLoad(name, out var font)
            ? font : throw new AssetException($"art/fonts/{name}.ttf", "is missing or damaged");

    public static bool TryLoad(string name, [NotNullWhen(true)] out Font? font)
    {
        // The lock is held while loading, so two threads cannot create the same font twice. A
        // failure is not remembered, and the next call looks for the file again.
        lock (LoadedFonts)
        {
            if (LoadedFonts.TryGetValue(name, out font))
                return true;
            // Only the last part of the name counts: "a/b" leads to art/fonts/b.ttf.
            var path = Path.Combine(AppContext.BaseDirectory, "art", "fonts", Path.GetFileName(name) + ".ttf");
            if (!File.Exists(path) || SKTypeface.FromFile(path) is not { } typeface)
                return false;
            LoadedFonts[name] = font = new Font(name, typeface);
            return true;
        }
    }

    /// <summary>Returns a font of the system if this font lacks the character.</summary>
    internal Font FindFontForFirstCharacter(ReadOnlySpan<char> text)
    {
        // The text must not be empty. ASCII characters skip the lookup, even if this font lacks
        // them.
        if (char.IsAscii(text[0]))
            return this;
        // Decoding a whole Rune keeps surrogate pairs together, as for emoji.
        Rune.DecodeFromUtf16(text, out var character, out _);
        // Two threads may search for the same character at once. Both find the same font, because
        // FindFontForCharacter shares fonts through LoadedFonts.
        return fontsByCharacter.TryGetValue(character, out var font)
            ? font : fontsByCharacter[character] = FindFontForCharacter(character);
    }

    Font FindFontForCharacter(Rune character)
    {
        // This font is also kept for white space, which needs no glyph, and if the system has no
        // match either.
        if (skiaFont.ContainsGlyph(character.Value) || Rune.IsWhiteSpace(character)
            || SKFontManager.Default.MatchCharacter(null, Typeface.FontStyle, null,
                character.Value) is not { } typeface)
            return this;
        // Characters for which the system suggests the same family and weight share one Font, and
        // so its cached shapes.
        var name = $"{typeface.FamilyName} {typeface.FontWeight}";
        lock (LoadedFonts)
            return LoadedFonts.TryGetValue(name, out var font) ? font : LoadedFonts[name] = new Font(name, typeface);
    }

    /// <summary>The given part of the text must use only one writing system.</summary>
    internal void AddClusters(ReadOnlySpan<char> text, int start, int length, bool rightToLeft, List<Cluster> clusters)
    {
        lock (buffer)
        {
            buffer.ClearContents();
            // HarfBuzz gets the whole text as context and numbers the clusters by their index in
            // it, not from start.
            buffer.AddUtf16(text, start, length);
            buffer.GuessSegmentProperties();
            buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
            // Latin letters can be animated separately, so they must not be joined into ligatures.
            harfBuzzFont.Shape(buffer, buffer.Script == Script.Latin ? NoLigatures : null);
            // HarfBuzz returns the last character of right-to-left text first.
            if (rightToLeft)
                buffer.ReverseClusters();
            // These spans point into the buffer, so they must not be used after it changes or the
            // lock ends.
            var infos = buffer.GetGlyphInfoSpan();
            var positions = buffer.GetGlyphPositionSpan();
            // Glyphs with the same cluster number belong together, and a cluster's text reaches to
            // the start of the next one, which requires ascending numbers. With start 4, length 3
            // and the numbers 4, 4, 6, the first cluster has two glyphs and the characters 4 and
            // 5, and the second has one glyph and the character 6.
            for (int glyphStart = 0, glyphEnd; glyphStart < infos.Length; glyphStart = glyphEnd)
            {
                var textStart = (int)infos[glyphStart].Cluster;
                for (glyphEnd = glyphStart + 1; glyphEnd < infos.Length && infos[glyphEnd].Cluster == textStart;)
                    glyphEnd++;
                var textEnd = glyphEnd < infos.Length ? (int)infos[glyphEnd].Cluster : start + length;
                var clusterPositions = positions[glyphStart..glyphEnd];
                clusters.Add(new Cluster(textStart, textEnd - textStart, GetAdvance(clusterPositions),
                    char.IsWhiteSpace(text[textStart]) ? null
                        : GetOrMergeGlyphs(infos[glyphStart..glyphEnd], clusterPositions)));
            }
        }
    }

    /// <summary>
    /// Shapes all the characters as a single cluster, without ligatures in any script.
    /// </summary>
    internal Cluster CreateCluster(string characters)
    {
        lock (buffer)
        {
            buffer.ClearContents();
            // AddUtf16 sets the content type itself, but Add does not, and shaping needs it.
            buffer.ContentType = ContentType.Unicode;
            foreach (var character in characters.EnumerateRunes())
                buffer.Add(character.Value, 0);
            buffer.GuessSegmentProperties();
            harfBuzzFont.Shape(buffer, NoLigatures);
            var positions = buffer.GetGlyphPositionSpan();
            return new Cluster(0, characters.Length, GetAdvance(positions),
                GetOrMergeGlyphs(buffer.GetGlyphInfoSpan(), positions));
        }
    }

    float GetAdvance(ReadOnlySpan<GlyphPosition> positions)
    {
        var advance = 0;
        foreach (var position in positions)
            advance += position.XAdvance;
        return advance / unitsPerEm;
    }

    GlyphShape? GetOrMergeGlyphs(ReadOnlySpan<GlyphInfo> infos, ReadOnlySpan<GlyphPosition> positions)
    {
        var key = GlyphKey.Of(infos, positions);
        // The reference points into the dictionary, so MergeGlyphs must not add entries to
        // mergedGlyphs. Checking exists rather than null keeps shapes without an outline from
        // being merged again.
        ref var mergedGlyph = ref CollectionsMarshal.GetValueRefOrAddDefault(mergedGlyphs, key, out var exists);
        return exists ? mergedGlyph : mergedGlyph = MergeGlyphs(infos, positions);
    }

    /// <summary>Merges a cluster's glyphs into one shape, so that an outline surrounds the whole cluster.</summary>
    GlyphShape? MergeGlyphs(ReadOnlySpan<GlyphInfo> infos, ReadOnlySpan<GlyphPosition> positions)
    {
        using var builder = new SKPathBuilder();
        // x adds up in font units. With 1000 units per em, the scale is 0.064, and an advance of
        // 500 moves the next glyph by 32 pixels.
        var (x, scale) = (0f, GlyphShape.PixelsPerEm / unitsPerEm);
        for (var i = 0; i < infos.Length; i++)
        {
            // After shaping, Codepoint contains the id of a glyph, no longer a character.
            var glyphId = (ushort)infos[i].Codepoint;
            using var glyphPath = skiaFont.GetGlyphPath(glyphId);
            // YOffset points up but the y axis of paths points down, hence the minus.
            if (glyphPath is not null)
                builder.AddPath(glyphPath, (x + positions[i].XOffset) * scale, -positions[i].YOffset * scale);
            x += positions[i].XAdvance;
        }
        var shape = builder.Detach();
        return shape.IsEmpty ? null : new GlyphShape(shape);
    }

    /// <summary>A single glyph that is not shifted needs only its id.</summary>
    readonly record struct GlyphKey(uint FirstGlyphId, string? GlyphsAndPositions)
    {
        public static GlyphKey Of(ReadOnlySpan<GlyphInfo> infos, ReadOnlySpan<GlyphPosition> positions)
        {
            // The advance of a single glyph moves nothing within the shape, so it is not part of
            // the key.
            if (infos.Length == 1 && positions[0] is { XOffset: 0, YOffset: 0 })
                return new GlyphKey(infos[0].Codepoint, null);
            var glyphsAndPositions = new StringBuilder();
            for (var i = 0; i < infos.Length; i++)
            {
                var (glyphId, position) = (infos[i].Codepoint, positions[i]);
                // Here the advances count, because they place the glyphs that follow.
                glyphsAndPositions.Append($"{glyphId},{position.XOffset},{position.YOffset},{position.XAdvance};");
            }
            return new GlyphKey(infos[0].Codepoint, glyphsAndPositions.ToString());
        }
    }
}
