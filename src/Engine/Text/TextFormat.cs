namespace Korvu.Engine.Text;

/// <summary>Spacings are in hundredths of the font size.</summary>
public record struct TextFormat(Font Font, float FontSize)
{
    public TextAlignment Alignment { get; set; } = TextAlignment.Center;
    public TextOverflow Overflow { get; set; }
    public bool WordWrap { get; set; } = true;
    public bool IsRichText { get; set; } = true;
    public bool RightToLeft { get; set; }
    public float CharacterSpacing { get; set; }
    public float WordSpacing { get; set; }
    public float LineSpacing { get; set; }
    public float ParagraphSpacing { get; set; }

    /// <summary>If set, a text that does not fit is shown smaller, but not below this size.</summary>
    public float? SmallestFontSize { get; set; }
}
