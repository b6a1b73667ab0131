using Korvu.Engine.Canvases;

namespace Korvu.Engine.Text;

/// <summary>
/// A text on a canvas. It is sharp at any size. Text effects, such as shaking letters, change the vertices in
/// <see cref="Layout"/>.
/// </summary>
public class TextMesh : Graphic
{
    /// <summary>How much bold letters grow on each side, relative to the font size.</summary>
    internal const float Boldness = 0.018f;

    /// <summary>
    /// The thickness of the underline, and how far it extends below the baseline, relative to the font size.
    /// </summary>
    internal const float UnderlineThickness = 0.06f, UnderlineDepth = 0.14f;

    readonly TextLayout layout = new();
    string text = "";
    Color color = Color.White;
    TextFormat format = new(Font.SemiBold, 36);
    StalePart stale = StalePart.Text;
    int arrangedSizeVersion;
    (float Width, Vector2 Size)? lastMeasurement;
    (int SizeVersion, float Size)? lastFit;

    /// <summary>Raised after each new layout. Text effects then have to change the vertices again.</summary>
    public event Action<TextLayout>? Arranged;

    public string Text
    {
        get => text;
        set => Change(ref text, value ?? "", StalePart.Text);
    }

    public override Color Color
    {
        get => color;
        set => Change(ref color, value, StalePart.Layout);
    }

    public TextMaterial Material { get; set; } = TextMaterial.Normal;

    public TextFormat Format
    {
        get => format;
        set => Change(ref format, value, StalePart.Text);
    }

    public Font Font
    {
        get => format.Font;
        set => Format = format with { Font = value };
    }

    /// <summary>The font size in canvas units.</summary>
    public float Size
    {
        get => format.Size;
        set => SetFormatKeepingGlyphs(format with { Size = value });
    }

    /// <summary>If set, the text shrinks from <see cref="Size"/> down to this size until it fits.</summary>
    public float? SmallestSize
    {
        get => format.SmallestSize;
        set => SetFormatKeepingGlyphs(format with { SmallestSize = value });
    }

    public TextAlignment Alignment
    {
        get => format.Alignment;
        set => SetFormatKeepingGlyphs(format with { Alignment = value });
    }

    public TextOverflow Overflow
    {
        get => format.Overflow;
        set => SetFormatKeepingGlyphs(format with { Overflow = value });
    }

    public bool WordWrap
    {
        get => format.WordWrap;
        set => SetFormatKeepingGlyphs(format with { WordWrap = value });
    }

    /// <summary>
    /// Whether tags such as <c>&lt;b&gt;</c> are interpreted. Must be false for text that players have written.
    /// </summary>
    public bool IsRichText
    {
        get => format.IsRichText;
        set => Format = format with { IsRichText = value };
    }

    public bool RightToLeft
    {
        get => format.RightToLeft;
        set => Format = format with { RightToLeft = value };
    }

    /// <summary>
    /// Additional space after each character. Like all spacings, it is in hundredths of the font size.
    /// </summary>
    public float CharacterSpacing
    {
        get => format.CharacterSpacing;
        set => SetFormatKeepingGlyphs(format with { CharacterSpacing = value });
    }

    public float WordSpacing
    {
        get => format.WordSpacing;
        set => SetFormatKeepingGlyphs(format with { WordSpacing = value });
    }

    public float LineSpacing
    {
        get => format.LineSpacing;
        set => SetFormatKeepingGlyphs(format with { LineSpacing = value });
    }

    public float ParagraphSpacing
    {
        get => format.ParagraphSpacing;
        set => SetFormatKeepingGlyphs(format with { ParagraphSpacing = value });
    }

    internal TextSizeGroup? SizeGroup { get; set; }

    /// <summary>The current layout. Reading it updates it if something has changed.</summary>
    public TextLayout Layout
    {
        get
        {
            if (stale != StalePart.Nothing || arrangedSizeVersion != RectTransform.SizeVersion)
                Rebuild();
            return layout;
        }
    }

    public override Vector2 GetPreferredSize(float maxWidth)
    {
        if (lastMeasurement is { } cached && cached.Width == maxWidth)
            return cached.Size;
        if (stale == StalePart.Text)
            layout.Shape(text, format);
        stale = StalePart.Layout;
        lastMeasurement = (maxWidth, layout.Measure(format, maxWidth));
        return lastMeasurement.Value.Size;
    }

    /// <summary>Creates the layout again, without the changes that text effects have made.</summary>
    public void Rebuild()
    {
        if (stale == StalePart.Text)
            layout.Shape(text, format);
        var rect = RectTransform.Rect;
        arrangedSizeVersion = RectTransform.SizeVersion;
        var size = SizeGroup?.FindFittingSize() ?? format.Size;
        stale = StalePart.Nothing;
        layout.Arrange(format with { Size = size }, rect.Min, rect.Max, color);
        Arranged?.Invoke(layout);
    }

    /// <summary>
    /// The largest font size at which this text fits, regardless of the other texts in its <see cref="TextSizeGroup"/>.
    /// </summary>
    internal float FindFittingSize()
    {
        var space = RectTransform.Rect.Size;
        if (lastFit is { } cached && cached.SizeVersion == RectTransform.SizeVersion)
            return cached.Size;
        if (stale == StalePart.Text)
            layout.Shape(text, format);
        lastFit = (RectTransform.SizeVersion, layout.FindFittingSize(format, space));
        SizeGroup?.RequestLayout();
        return lastFit.Value.Size;
    }

    /// <summary>Requests a new layout of the same text.</summary>
    internal void RequestLayout() => stale = (StalePart)Math.Max((int)stale, (int)StalePart.Layout);

    protected internal override void Draw(QuadBatcher quads)
    {
        var current = Layout;
        // All outlines are drawn before the letters, so that no outline covers the previous letter.
        if (Material.OutlineWidth > 0)
            DrawGlyphs(quads, current, Material.OutlineWidth, Material.OutlineColor,
                Material.OutlineOffset * current.Size);
        if (Material.IsUnderlined)
            DrawUnderline(quads, current);
        DrawGlyphs(quads, current, 0, null, Vector2.Zero);
    }

    static void DrawGlyphs(
        QuadBatcher quads, TextLayout layout, float outlineWidth, Color32? outlineColor, Vector2 offset)
    {
        Span<QuadCorner> corners = stackalloc QuadCorner[4];
        var shift = new Vector3(offset, 0);
        // The soft edges of the letters need one additional pixel.
        var margin = outlineWidth + 1 / MathF.Max(layout.Size * quads.PixelsPerUnit, 1);
        foreach (ref readonly var character in layout.Characters)
        {
            if (!character.IsVisible)
                continue;
            var vertices = layout.Meshes[character.MeshIndex];
            var (glyph, firstVertex) = (character.Glyph!, character.FirstVertex);
            for (var i = 0; i < 4; i++)
            {
                var letterColor = vertices.Colors[firstVertex + i];
                corners[i] = new QuadCorner(vertices.Positions[firstVertex + i] + shift,
                    new Vector2(i < 2 ? glyph.Region.UpperLeft.X : glyph.Region.LowerRight.X,
                        i is 1 or 2 ? glyph.Region.UpperLeft.Y : glyph.Region.LowerRight.Y),
                    outlineColor is { } color ? color with { A = (byte)(color.A * letterColor.A / 255) } : letterColor);
            }
            var boldness = character.Bold ? Boldness : 0;
            Trim(corners, Glyph.DistanceRangeInEm - margin - boldness, glyph.Max - glyph.Min);
            var edge = 0.5f - (outlineWidth + boldness) / (2 * Glyph.DistanceRangeInEm);
            quads.Add(glyph.Region.Page.Material, corners, new Vector2(MathF.Max(edge, 0.02f), Glyph.ChangePerTexel));
        }
    }

    /// <summary>
    /// Removes the transparent border of a glyph's picture, because transparent pixels take as long to draw as visible
    /// ones.
    /// </summary>
    static void Trim(Span<QuadCorner> corners, float excess, Vector2 size)
    {
        if (excess <= 0)
            return;
        var (x, y) = (excess / size.X, excess / size.Y);
        var (right, up) = (corners[3].Position - corners[0].Position, corners[1].Position - corners[0].Position);
        var (uvRight, uvUp) = (corners[3].Uv - corners[0].Uv, corners[1].Uv - corners[0].Uv);
        for (var i = 0; i < 4; i++)
        {
            var (alongX, alongY) = (i < 2 ? x : -x, i is 1 or 2 ? -y : y);
            corners[i].Position += right * alongX + up * alongY;
            corners[i].Uv += uvRight * alongX + uvUp * alongY;
        }
    }

    static void DrawUnderline(QuadBatcher quads, TextLayout layout)
    {
        var (thickness, depth) = (layout.Size * UnderlineThickness, layout.Size * UnderlineDepth);
        var white = Sprite.White.GetRegion(quads.PixelsPerUnit);
        var color = default(Color32);
        foreach (ref readonly var character in layout.Characters)
        {
            // Below a space, the underline has the colour of the previous letter.
            if (character.IsVisible)
                color = layout.Meshes[character.MeshIndex].Colors[character.FirstVertex];
            if (character.Right > character.Left)
                quads.Add(white, new Rect(character.Left, character.Baseline - depth,
                    character.Right - character.Left, thickness), color);
        }
    }

    /// <summary>Changes options that do not affect the choice of glyphs.</summary>
    void SetFormatKeepingGlyphs(in TextFormat value) => Change(ref format, value, StalePart.Layout);

    void Change<T>(ref T field, T value, StalePart stalePart)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        (lastMeasurement, lastFit) = (null, null);
        stale = (StalePart)Math.Max((int)stale, (int)stalePart);
    }

    enum StalePart
    {
        Nothing,
        Layout,
        Text,
    }
}
