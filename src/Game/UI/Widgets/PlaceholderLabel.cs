/*
 * Passes the text and colour that UILocLabelBase works with on to the placeholder of the TextField
 * on the same object. Init looks up that field, and the other members rely on it.
 */
using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

/// <summary>Shows the placeholder of a text field in the player's language.</summary>
sealed class PlaceholderLabel : UILocLabelBase
{
    TextField? textField;

    /// <summary>
    /// While this is false, the text and colour members would fail on the null field.
    /// </summary>
    public override bool IsTextInitialised => textField is not null;

    public override int CharacterCount => textField!.Placeholder.Length;

    public override Color TextColour
    {
        get => textField!.PlaceholderColor;
        set => textField!.PlaceholderColor = value;
    }

    protected override void Init() => textField = Get<TextField>();

    protected override void SetTextContent(string _text, bool _shouldRenderRightToLeft) =>
        textField!.Placeholder = _text;

    protected override void ForceTextExpansion() { }
}
