/*
 * Stores the text that the base class finds for the language as an address, which OpenURL then
 * opens.
 */
namespace Korvu.Game.UI.Labels;

/// <summary>Opens the web page whose address is this label's text. Currently unused.</summary>
public sealed class LocalisedURLOpener : UILocLabelBase
{
    string urlToOpen = "";

    public string FallbackUrlToOpen { get; set; } = "";

    /// <summary>
    /// There is no component to look up, so the base class need not call Init.
    /// </summary>
    public override bool IsTextInitialised => true;

    public override int CharacterCount => urlToOpen.Length;

    public override Color TextColour
    {
        get => Color.White;
        set { }
    }

    public void OpenURL() => WebPage.Open(urlToOpen);

    protected override void Init() { }

    /// <summary>
    /// An empty text, as for text id 0, selects the fallback. A fallback that is set later counts
    /// only from the next refresh.
    /// </summary>
    protected override void SetTextContent(string _text, bool _shouldRenderRightToLeft) =>
        urlToOpen = string.IsNullOrEmpty(_text) ? FallbackUrlToOpen : _text;

    protected override void ForceTextExpansion() { }
}
