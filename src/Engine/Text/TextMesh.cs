using Korvu.Engine.Canvases;

namespace Korvu.Engine.Text;

/// <summary>
/// A text that stays crisp at any size, set in the rectangle of its object. Its <see cref="Layout"/> is open to effects,
/// which may write vertices each frame.
/// </summary>
public class TextMesh : Graphic
{
    /// <summary>How much bolder bold is, in distance from the edge.</summary>
    const float Boldness = 0.06f;

    readonly TextLayout layout = new();
    string text = "";
    Color color = Color.White;
    TextFormat format = new(Font.SemiBold, 36);
    Stale stale = Stale.Text;
    int arrangedSize;
    (float Width, Vector2 Size)? measured;

    public string Text
    {
        get => text;
        set => Change(ref text, value ?? "", Stale.Text);
    }

    public override Color Color
    {
        get => color;
        set => Change(ref color, value, Stale.Places);
    }

    public TextMaterial Material { get; set; } = TextMaterial.Normal;

    /// <summary>All that decides how the text is set, to read or to take over at once.</summary>
    public TextFormat Format
    {
        get => format;
        set => Change(ref format, value, Stale.Text);
    }

    public Font Font
    {
        get => format.Font;
        set => Format = format with { Font = value };
    }

    /// <summary>The height of the type in units of the canvas.</summary>
    public float Size
    {
        get => format.Size;
        set => Set(format with { Size = value });
    }

    /// <summary>With a value, the text shrinks from <see cref="Size"/> down to this until it fits.</summary>
    public float? SmallestSize
    {
        get => format.SmallestSize;
        set => Set(format with { SmallestSize = value });
    }

    public TextAlignment Alignment
    {
        get => format.Alignment;
        set => Set(format with { Alignment = value });
    }

    public TextOverflow Overflow
    {
        get => format.Overflow;
        set => Set(format with { Overflow = value });
    }

    public bool WordWrap
    {
        get => format.WordWrap;
        set => Set(format with { WordWrap = value });
    }

    /// <summary>Whether tags such as <c>&lt;b&gt;</c> are obeyed. Switch it off for what players or others have written.</summary>
    public bool HasTags
    {
        get => format.HasTags;
        set => Format = format with { HasTags = value };
    }

    public bool RightToLeft
    {
        get => format.RightToLeft;
        set => Format = format with { RightToLeft = value };
    }

    /// <summary>Added to each character; like the other spacings in hundredths of the type size.</summary>
    public float CharacterSpacing
    {
        get => format.CharacterSpacing;
        set => Set(format with { CharacterSpacing = value });
    }

    public float WordSpacing
    {
        get => format.WordSpacing;
        set => Set(format with { WordSpacing = value });
    }

    public float LineSpacing
    {
        get => format.LineSpacing;
        set => Set(format with { LineSpacing = value });
    }

    public float ParagraphSpacing
    {
        get => format.ParagraphSpacing;
        set => Set(format with { ParagraphSpacing = value });
    }

    /// <summary>The text as it is set now.</summary>
    public TextLayout Layout
    {
        get
        {
            if (stale != Stale.Nothing || arrangedSize != RectTransform.SizeVersion)
                Rebuild();
            return layout;
        }
    }

    public override Vector2 SizeFor(float width)
    {
        if (measured is { } known && known.Width == width)
            return known.Size;
        if (stale == Stale.Text)
            layout.Shape(text, format);
        stale = Stale.Places;
        measured = (width, layout.Measure(format, width));
        return measured.Value.Size;
    }

    /// <summary>Sets the text anew now, and with it every vertex that an effect has changed.</summary>
    public void Rebuild()
    {
        if (stale == Stale.Text)
            layout.Shape(text, format);
        stale = Stale.Nothing;
        var rect = RectTransform.Rect;
        arrangedSize = RectTransform.SizeVersion;
        layout.Arrange(format, rect.Min, rect.Max, color);
    }

    protected internal override void Draw(QuadBatcher quads)
    {
        var set = Layout;
        var material = Material;
        if (material.OutlineWidth > 0)
        {
            if (material.ShadowOffset != Vector2.Zero)
                DrawGlyphs(quads, set, material.OutlineWidth, material.OutlineColor, material.ShadowOffset * set.Size);
            // All of the outline lies below all letters, or each would cover a part of the one before it.
            DrawGlyphs(quads, set, material.OutlineWidth, material.OutlineColor, Vector2.Zero);
        }
        if (material.IsUnderlined)
            DrawLines(quads, set);
        DrawGlyphs(quads, set, 0, null, Vector2.Zero);
    }

    static void DrawGlyphs(QuadBatcher quads, TextLayout set, float width, Color32? ink, Vector2 offset)
    {
        Span<Corner> corners = stackalloc Corner[4];
        var shift = new Vector3(offset, 0);
        foreach (ref readonly var character in set.Characters)
        {
            if (!character.IsVisible)
                continue;
            var vertices = set.Meshes[character.MaterialIndex];
            var region = character.Glyph!.Region;
            var (first, low, high) = (character.FirstVertex, region.UpperLeft, region.LowerRight);
            for (var i = 0; i < 4; i++)
            {
                var own = vertices.Colors[first + i];
                corners[i] = new Corner(vertices.Positions[first + i] + shift,
                    new Vector2(i < 2 ? low.X : high.X, i is 1 or 2 ? low.Y : high.Y),
                    ink is { } color ? color with { A = (byte)(color.A * own.A / 255) } : own);
            }
            var edge = 0.5f - width / (2 * Font.ReachInEm) - (character.Bold ? Boldness : 0);
            quads.Add(region.Page.Material, corners, new Vector2(MathF.Max(edge, 0.02f), Font.ChangePerTexel));
        }
    }

    static void DrawLines(QuadBatcher quads, TextLayout set)
    {
        var (thickness, below) = (set.Size * 0.06f, set.Size * 0.14f);
        var white = Sprite.White.Region(quads.PixelsPerUnit);
        var color = default(Color32);
        foreach (ref readonly var character in set.Characters)
        {
            // Blanks take the colour of the letter before them, so that the line does not break, and fade with it.
            if (character.IsVisible)
                color = set.Meshes[character.MaterialIndex].Colors[character.FirstVertex];
            if (character.Right > character.Left)
                quads.Add(white, new Rect(character.Left, character.Baseline - below, character.Right - character.Left, thickness), color);
        }
    }

    void Set(in TextFormat value) => Change(ref format, value, Stale.Places);

    void Change<T>(ref T field, T value, Stale what)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        measured = null;
        stale = (Stale)Math.Max((int)stale, (int)what);
    }

    enum Stale
    {
        Nothing,
        Places,
        Text,
    }
}
