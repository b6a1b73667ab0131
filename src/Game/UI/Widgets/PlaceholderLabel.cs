using Korvu.Engine.Text;

namespace Korvu.Game.UI.Widgets;

/// <summary>Translates the hint in an empty text field.</summary>
sealed class PlaceholderLabel : UILocLabelBase
{
    TextField? input;

    public override bool IsTextInitialised => input is not null;

    public override int CharacterCount => input!.Placeholder.Length;

    public override Color TextColour
    {
        get => input!.PlaceholderColor;
        set => input!.PlaceholderColor = value;
    }

    protected override void Init() => input = Get<TextField>();

    protected override void SetTextContent(string _text, bool _shouldRenderRightToLeft) => input!.Placeholder = _text;

    protected override void ForceTextExpansion() { }
}
