using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using System.Text;
using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;
using Buffer = HarfBuzzSharp.Buffer;

namespace Korvu.Engine.Text;

/// <summary>A font, which also finds the glyphs for a text. It can be used on any thread.</summary>
public sealed class Font
{
    static readonly Dictionary<string, Font> LoadedFonts = [];
    static readonly Feature[] NoLigatures = [new Feature(Tag.Parse("liga"), 0), new Feature(Tag.Parse("clig"), 0)];

    readonly Dictionary<GlyphKey, Glyph?> glyphs = [];
    readonly ConcurrentDictionary<Rune, Font> substitutes = [];
    readonly Buffer buffer = new();
    readonly Face face;
    readonly HarfBuzzSharp.Font shaper;
    readonly SKFont skiaFont;
    readonly float unitsPerEm;

    Font(string name, SKTypeface typeface)
    {
        Name = name;
        skiaFont = new SKFont(typeface, Glyph.StoredSize)
        {
            Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None,
        };
        // The stream is not disposed here, because HarfBuzz continues to read it. HarfBuzz closes it later.
        using var blob = typeface.OpenStream(out var index).ToHarfBuzzBlob();
        face = new Face(blob, index);
        unitsPerEm = face.UnitsPerEm;
        shaper = new HarfBuzzSharp.Font(face);
        shaper.SetFunctionsOpenType();
        var metrics = skiaFont.Metrics;
        Ascent = -metrics.Ascent / Glyph.StoredSize;
        Descent = metrics.Descent / Glyph.StoredSize;
        CapHeight = metrics.CapHeight / Glyph.StoredSize;
    }

    public string Name { get; }

    /// <summary>
    /// The height of the tallest glyphs above the baseline. Like all measures of the font, it is relative to the font
    /// size.
    /// </summary>
    public float Ascent { get; }

    public float Descent { get; }

    public float CapHeight { get; }

    /// <summary>The distance between two baselines. The value in the font file is too large.</summary>
    public float LineHeight => 1.2f;

    /// <summary>The Skia typeface, for painting text into pictures.</summary>
    public SKTypeface Typeface => skiaFont.Typeface!;

    public static Font SemiBold => Load("Baloo2_600SemiBold");

    public static Font ExtraBold => Load("Baloo2_800ExtraBold");

    /// <summary>Loads one of the game's fonts by its file name without extension. Each font is loaded once.</summary>
    public static Font Load(string name) =>
        TryLoad(name, out var font) ? font : throw new AssetException($"art/fonts/{name}.ttf", "is missing or damaged");

    public static bool TryLoad(string name, [NotNullWhen(true)] out Font? font)
    {
        lock (LoadedFonts)
        {
            if (LoadedFonts.TryGetValue(name, out font))
                return true;
            var path = Path.Combine(AppContext.BaseDirectory, "art", "fonts", Path.GetFileName(name) + ".ttf");
            if (!File.Exists(path) || SKTypeface.FromFile(path) is not { } typeface)
                return false;
            LoadedFonts[name] = font = new Font(name, typeface);
            return true;
        }
    }

    /// <summary>
    /// Returns this font, or a font of the system if this one lacks the first character of the text. Players' names
    /// can be in any script.
    /// </summary>
    internal Font FontFor(ReadOnlySpan<char> text)
    {
        if (char.IsAscii(text[0]))
            return this;
        Rune.DecodeFromUtf16(text, out var character, out _);
        return substitutes.TryGetValue(character, out var font)
            ? font : substitutes[character] = FindSubstitute(character);
    }

    Font FindSubstitute(Rune character)
    {
        if (skiaFont.ContainsGlyph(character.Value) || Rune.IsWhiteSpace(character)
            || SKFontManager.Default.MatchCharacter(null, Typeface.FontStyle, null,
                character.Value) is not { } typeface)
            return this;
        var name = $"{typeface.FamilyName} {typeface.FontWeight}";
        lock (LoadedFonts)
            return LoadedFonts.TryGetValue(name, out var font) ? font : LoadedFonts[name] = new Font(name, typeface);
    }

    /// <summary>
    /// Finds the glyphs for a part of a text and adds them to <paramref name="clusters"/>, in reading order. The part
    /// must be in a single script.
    /// </summary>
    internal void Shape(ReadOnlySpan<char> text, int start, int length, bool rightToLeft, List<Cluster> clusters)
    {
        lock (buffer)
        {
            buffer.ClearContents();
            buffer.AddUtf16(text, start, length);
            buffer.GuessSegmentProperties();
            buffer.Direction = rightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
            // Latin texts have no ligatures, so that each letter can be animated separately. Other scripts need their
            // ligatures.
            shaper.Shape(buffer, buffer.Script == Script.Latin ? NoLigatures : null);
            if (rightToLeft)
                buffer.ReverseClusters();
            var infos = buffer.GetGlyphInfoSpan();
            var positions = buffer.GetGlyphPositionSpan();
            for (int first = 0, next; first < infos.Length; first = next)
            {
                var clusterStart = (int)infos[first].Cluster;
                for (next = first + 1; next < infos.Length && infos[next].Cluster == clusterStart;)
                    next++;
                var clusterEnd = next < infos.Length ? (int)infos[next].Cluster : start + length;
                var advance = 0;
                foreach (var position in positions[first..next])
                    advance += position.XAdvance;
                clusters.Add(new Cluster(clusterStart, clusterEnd - clusterStart, advance / unitsPerEm,
                    char.IsWhiteSpace(text[clusterStart]) ? null
                        : FindGlyph(infos[first..next], positions[first..next])));
            }
        }
    }

    /// <summary>Combines several characters into one cluster.</summary>
    internal Cluster CreateCluster(string characters)
    {
        lock (buffer)
        {
            buffer.ClearContents();
            buffer.ContentType = ContentType.Unicode;
            foreach (var character in characters.EnumerateRunes())
                buffer.Add(character.Value, 0);
            buffer.GuessSegmentProperties();
            shaper.Shape(buffer, NoLigatures);
            var positions = buffer.GetGlyphPositionSpan();
            var advance = 0;
            foreach (var position in positions)
                advance += position.XAdvance;
            return new Cluster(0, characters.Length, advance / unitsPerEm,
                FindGlyph(buffer.GetGlyphInfoSpan(), positions));
        }
    }

    Glyph? FindGlyph(ReadOnlySpan<GlyphInfo> infos, ReadOnlySpan<GlyphPosition> positions)
    {
        var key = GlyphKey.Of(infos, positions);
        ref var glyph = ref CollectionsMarshal.GetValueRefOrAddDefault(glyphs, key, out var exists);
        return exists ? glyph : glyph = CreateGlyph(infos, positions);
    }

    /// <summary>Combines the glyphs of a cluster into one shape, so that no outlines are drawn between them.</summary>
    Glyph? CreateGlyph(ReadOnlySpan<GlyphInfo> infos, ReadOnlySpan<GlyphPosition> positions)
    {
        using var builder = new SKPathBuilder();
        var (x, scale) = (0f, Glyph.StoredSize / unitsPerEm);
        for (var i = 0; i < infos.Length; i++)
        {
            using var outline = skiaFont.GetGlyphPath((ushort)infos[i].Codepoint);
            if (outline is not null)
                builder.AddPath(outline, (x + positions[i].XOffset) * scale, -positions[i].YOffset * scale);
            x += positions[i].XAdvance;
        }
        var shape = builder.Detach();
        return shape.IsEmpty ? null : new Glyph(shape);
    }

    /// <summary>Identifies the glyphs of a cluster and their relative positions.</summary>
    readonly record struct GlyphKey(uint FirstGlyph, string? Details)
    {
        public static GlyphKey Of(ReadOnlySpan<GlyphInfo> infos, ReadOnlySpan<GlyphPosition> positions)
        {
            if (infos.Length == 1 && positions[0] is { XOffset: 0, YOffset: 0 })
                return new GlyphKey(infos[0].Codepoint, null);
            var details = new StringBuilder();
            for (var i = 0; i < infos.Length; i++)
            {
                var position = positions[i];
                details.Append($"{infos[i].Codepoint},{position.XOffset},{position.YOffset},{position.XAdvance};");
            }
            return new GlyphKey(infos[0].Codepoint, details.ToString());
        }
    }
}
