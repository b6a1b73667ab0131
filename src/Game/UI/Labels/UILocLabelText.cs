/*
 * Shows the text of the base class in a PlainText component. Init stores that component's font and
 * size, and OverrideFont starts from these values, so size factors do not add up over refreshes.
 * The fade-in is not drawn, so the text is visible from the start.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Labels;

/// <summary>A label that shows tags such as <c>&lt;b&gt;</c> as normal characters. Currently unused.</summary>
public sealed class UILocLabelText : UILocLabelBase
{
    Font? originalFont;
    float originalTextSize;

    public PlainText? TextLabel { get; private set; }

    public override bool IsTextInitialised => TextLabel is not null;

    /// <summary>
    /// Like TextColour, this throws before Init has found the component.
    /// </summary>
    public override int CharacterCount => TextLabel!.Text.Length;

    public override Color TextColour
    {
        get => TextLabel!.Color;
        set => TextLabel!.Color = value;
    }

    protected override void Init()
    {
        TextLabel = Get<PlainText>()
            ?? throw new InvalidOperationException($"Could not find Text component attached to '{Object.Name}'");
        (originalFont, originalTextSize) = (TextLabel.Font, TextLabel.FontSize);
    }

    protected override void SetTextContent(string _text, bool _shouldRenderRightToLeft)
    {
        // The invariant form gives the same capitals under any system culture; Turkish rules would
        // turn i into a dotted capital.
        if (LocaliseText)
            TextLabel!.Text = ForceUpperCase ? _text.ToUpperInvariant() : _text;
    }

    protected override void ForceTextExpansion() => TextLabel!.Overflow = TextOverflow.Visible;

    protected override void OverrideFont(FontOverrideScriptable? _fontOverride, bool _skipHindiFont)
    {
        var styleOverride = _fontOverride?.Find(AssignedFontType, nameof(UILocLabelText));
        TextLabel!.Font = styleOverride?.Font ?? originalFont!;
        // Cuts the size to a whole number: a factor of 0.75 and a size of 30 give 22.
        TextLabel.FontSize = styleOverride is null
            ? originalTextSize : MathF.Truncate(styleOverride.SizeFactor * originalTextSize);
    }
}
