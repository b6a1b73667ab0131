/*
 * Keeps the string, format and colour of one text and turns them into quads through a single
 * reused TextLayout. Setters just note in neededUpdate how much work is due; the work is done when
 * Layout is read, as Draw does. A rebuild shapes the text into glyphs if needed and then arranges
 * them in the rectangle. Measuring and size fitting use the same layout object, and each remembers
 * its last result until a setter stores a different value.
 */
using Korvu.Engine.Canvases;

namespace Korvu.Engine.Text;

/// <summary>A text on a canvas.</summary>
public class TextMesh : Graphic
{
    internal const float BoldGrowthInEm = 0.018f;
    /// <summary>
    /// The line reaches from 0.14 em to 0.14 - 0.06 = 0.08 em below the baseline, which is 5.04 to
    /// 2.88 units at font size 36.
    /// </summary>
    internal const float UnderlineThicknessInEm = 0.06f, UnderlineBottomInEm = 0.14f;

    readonly TextLayout layout = new();
    string text = "";
    Color color = Color.White;
    TextFormat format = new(Font.SemiBold, 36);
    NeededUpdate neededUpdate = NeededUpdate.GlyphsAndLayout;

    /// <summary>
    /// Compared with RectTransform.SizeVersion, so that a resize leads to a new arrangement without
    /// a setter call.
    /// </summary>
    int sizeVersionAtLastLayout;

    (float MaxWidth, Vector2 TextSize)? lastMeasurement;
    (int SizeVersion, float FontSize)? lastFit;

    public event Action<TextLayout>? LayoutRebuilt;

    public string Text
    {
        get => text;
        set => SetField(ref text, value ?? "", NeededUpdate.GlyphsAndLayout);
    }

    public override Color Color
    {
        get => color;
        set => SetField(ref color, value, NeededUpdate.Layout);
    }

    /// <summary>
    /// Read afresh by each Draw and not part of the layout, so a change needs no update.
    /// </summary>
    public TextMaterial Material { get; set; } = TextMaterial.Normal;

    public TextFormat Format
    {
        get => format;
        set => SetField(ref format, value, NeededUpdate.GlyphsAndLayout);
    }

    public Font Font
    {
        get => format.Font;
        set => Format = format with { Font = value };
    }

    public float FontSize
    {
        get => format.FontSize;
        set => SetFormatKeepingGlyphs(format with { FontSize = value });
    }

    public float? SmallestFontSize
    {
        get => format.SmallestFontSize;
        set => SetFormatKeepingGlyphs(format with { SmallestFontSize = value });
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

    /// <summary>In hundredths of the font size, like all spacings.</summary>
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

    /// <summary>
    /// When set, its common size replaces Format.FontSize in RebuildLayout, while Format itself
    /// keeps the requested size.
    /// </summary>
    internal FontSizeGroup? FontSizeGroup { get; set; }

    public TextLayout Layout
    {
        get
        {
            if (neededUpdate != NeededUpdate.None || sizeVersionAtLastLayout != RectTransform.SizeVersion)
                RebuildLayout();
            return layout;
        }
    }

    public override Vector2 GetPreferredSize(float maxWidth)
    {
        if (lastMeasurement is { } cached && cached.MaxWidth == maxWidth)
            return cached.TextSize;
        if (neededUpdate == NeededUpdate.GlyphsAndLayout)
            layout.Shape(text, format);
        // The glyphs are current now, but Measure has worked on the shared layout object, so even
        // a finished arrangement is marked to be repeated before its next use.
        neededUpdate = NeededUpdate.Layout;
        lastMeasurement = (maxWidth, layout.Measure(format, maxWidth));
        return lastMeasurement.Value.TextSize;
    }

    public void RebuildLayout()
    {
        if (neededUpdate == NeededUpdate.GlyphsAndLayout)
            layout.Shape(text, format);
        var rect = RectTransform.Rect;
        sizeVersionAtLastLayout = RectTransform.SizeVersion;
        var fontSize = FontSizeGroup?.FindCommonFontSize() ?? format.FontSize;
        // Cleared after the group's search, so that a layout request made during it does not leave
        // this text marked, and before LayoutRebuilt, so that a handler can read Layout without
        // starting another rebuild.
        neededUpdate = NeededUpdate.None;
        layout.Arrange(format with { FontSize = fontSize }, rect.Min, rect.Max, color);
        LayoutRebuilt?.Invoke(layout);
    }

    internal float FindFittingFontSize()
    {
        var availableSize = RectTransform.Rect.Size;
        if (lastFit is { } cached && cached.SizeVersion == RectTransform.SizeVersion)
            return cached.FontSize;
        if (neededUpdate == NeededUpdate.GlyphsAndLayout)
            layout.Shape(text, format);
        lastFit = (RectTransform.SizeVersion, layout.FindFittingFontSize(format, availableSize));
        FontSizeGroup?.RequestLayout();
        return lastFit.Value.FontSize;
    }

    /// <summary>
    /// Taking the larger value keeps a pending GlyphsAndLayout, which a plain assignment would
    /// lower to Layout, leaving old glyphs in place.
    /// </summary>
    internal void RequestLayout() =>
        neededUpdate = (NeededUpdate)Math.Max((int)neededUpdate, (int)NeededUpdate.Layout);

    protected internal override void Draw(QuadBatcher quads)
    {
        var currentLayout = Layout;
        // All outlines are drawn before the letters, so that no outline covers a letter.
        if (Material.OutlineWidthInEm > 0)
            DrawGlyphs(quads, currentLayout, Material.OutlineWidthInEm, Material.OutlineColor,
                Material.OutlineOffsetInEm * currentLayout.FontSize);
        if (Material.IsUnderlined)
            DrawUnderline(quads, currentLayout);
        DrawGlyphs(quads, currentLayout, outlineWidthInEm: 0, outlineColor: null, offset: Vector2.Zero);
    }

    static void DrawGlyphs(
        QuadBatcher quads, TextLayout layout, float outlineWidthInEm, Color32? outlineColor, Vector2 offset)
    {
        Span<ShapeCorner> corners = stackalloc ShapeCorner[4];
        var vertexOffset = new Vector3(offset, 0);
        // The soft edges of the letters need one additional pixel.
        var visibleMarginInEm = outlineWidthInEm + 1 / MathF.Max(layout.FontSize * quads.PixelsPerUnit, 1);
        foreach (ref readonly var character in layout.Characters)
        {
            if (!character.HasGlyph)
                continue;
            var vertices = layout.Meshes[character.MeshIndex];
            var (glyph, firstVertex) = (character.Glyph!, character.FirstVertexIndex);
            for (var i = 0; i < 4; i++)
            {
                // Corners run clockwise: 0 is lower left, 1 upper left, 2 upper right and 3 lower
                // right. Trim relies on the same order.
                var (isLeft, isTop) = (i < 2, i is 1 or 2);
                var vertexColor = vertices.Colors[firstVertex + i];
                // An outline has the material's colour but fades with its letter: alpha 200 on a
                // letter with alpha 128 gives 200 * 128 / 255 = 100.
                corners[i] = new ShapeCorner(vertices.Positions[firstVertex + i] + vertexOffset,
                    new Vector2(isLeft ? glyph.Region.UpperLeft.X : glyph.Region.LowerRight.X,
                        isTop ? glyph.Region.UpperLeft.Y : glyph.Region.LowerRight.Y),
                    outlineColor is { } color
                        ? color with { A = (byte)(color.A * vertexColor.A / 255) } : vertexColor);
            }
            var boldGrowth = character.Bold ? BoldGrowthInEm : 0;
            const float pictureMarginInEm = GlyphShape.DistanceReachInEm;
            // At font size 36 and 2 pixels per unit, the additional pixel is 1 / 72 = 0.014 em.
            // Outline and bold growth leave less to cut off, and the lower limit of 0 keeps Trim
            // from enlarging the quad.
            var transparentMarginInEm = MathF.Max(0, pictureMarginInEm - visibleMarginInEm - boldGrowth);
            Trim(corners, new Vector2(transparentMarginInEm) / (glyph.Max - glyph.Min));
            // The values in the glyph's picture fall from 0.5 at the letter's edge to 0 at the picture's edge.
            var valueAtVisibleEdge = 0.5f - (outlineWidthInEm + boldGrowth) / (2 * pictureMarginInEm);
            // Plain letters get the threshold 0.5. Growth lowers it, and the floor of 0.02 keeps
            // it above the value at the picture's edge.
            quads.Add(glyph.Region.Page.Material, corners,
                glyphShaderValues: new Vector2(MathF.Max(valueAtVisibleEdge, 0.02f),
                    GlyphShape.DistanceFieldChangePerTexel));
        }
    }

    /// <param name="fraction">How much of the width and of the height to remove on each side.</param>
    static void Trim(Span<ShapeCorner> corners, Vector2 fraction)
    {
        // Taken before the loop moves any corner. Using the quad's own sides instead of the axes
        // also suits slanted letters, and moving Uv by the same fractions keeps the picture
        // unstretched. With a fraction of 0.1, a quad 50 wide loses 5 on each side and keeps 40.
        var (right, up) = (corners[3].Position - corners[0].Position, corners[1].Position - corners[0].Position);
        var (uvRight, uvUp) = (corners[3].Uv - corners[0].Uv, corners[1].Uv - corners[0].Uv);
        for (var i = 0; i < 4; i++)
        {
            var (isLeft, isTop) = (i < 2, i is 1 or 2);
            var (moveRight, moveUp) = (isLeft ? fraction.X : -fraction.X, isTop ? -fraction.Y : fraction.Y);
            corners[i].Position += right * moveRight + up * moveUp;
            corners[i].Uv += uvRight * moveRight + uvUp * moveUp;
        }
    }

    static void DrawUnderline(QuadBatcher quads, TextLayout layout)
    {
        var (thickness, depth) = (layout.FontSize * UnderlineThicknessInEm, layout.FontSize * UnderlineBottomInEm);
        var white = Sprite.White.GetOrPaintRegion(quads.PixelsPerUnit);
        var color = default(Color32);
        foreach (ref readonly var character in layout.Characters)
        {
            // A space has no glyph and thus no vertex colour, so it continues the line in the
            // colour of the glyph before it.
            if (character.HasGlyph)
                color = layout.Meshes[character.MeshIndex].Colors[character.FirstVertexIndex];
            if (character.Right > character.Left)
                quads.Add(white, new Rect(character.Left, character.Baseline - depth,
                    character.Right - character.Left, thickness), color);
        }
    }

    void SetFormatKeepingGlyphs(in TextFormat value) => SetField(ref format, value, NeededUpdate.Layout);

    /// <summary>
    /// An equal value changes nothing and keeps the caches. Otherwise both caches are dropped and
    /// the larger update wins: a new colour set after a new text still leaves GlyphsAndLayout.
    /// </summary>
    void SetField<T>(ref T field, T value, NeededUpdate newUpdate)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        (lastMeasurement, lastFit) = (null, null);
        neededUpdate = (NeededUpdate)Math.Max((int)neededUpdate, (int)newUpdate);
    }

    /// <summary>
    /// The order matters: the values are compared as numbers, and each one includes the work of
    /// those before it.
    /// </summary>
    enum NeededUpdate
    {
        None,
        Layout,
        GlyphsAndLayout,
    }
}
