namespace Korvu.Engine.Text;

/// <summary>How a text is set. Spacings count in hundredths of the type size.</summary>
public record struct TextFormat(Font Font, float Size)
{
    public TextAlignment Alignment { get; set; } = TextAlignment.Center;
    public TextOverflow Overflow { get; set; }
    public bool WordWrap { get; set; } = true;
    public bool HasTags { get; set; } = true;
    public bool RightToLeft { get; set; }
    public float CharacterSpacing { get; set; }
    public float WordSpacing { get; set; }
    public float LineSpacing { get; set; }
    public float ParagraphSpacing { get; set; }

    /// <summary>With a value, the text shrinks from <see cref="Size"/> down to this until it fits its rectangle.</summary>
    public float? SmallestSize { get; set; }
}
