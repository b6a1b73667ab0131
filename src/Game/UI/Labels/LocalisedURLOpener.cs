using System.Diagnostics;
using Korvu.Engine.Rendering;

namespace Korvu.Game.UI.Labels;

/// <summary>Holds a web address that differs from language to language, and opens it.</summary>
public sealed class LocalisedURLOpener : UILocLabelBase
{
    string urlToOpen = "";

    /// <summary>Used where the table has none.</summary>
    public string FallbackUrlToOpen { get; set; } = "";

    public override bool IsTextInitialised => true;

    public override int CharacterCount => urlToOpen.Length;

    public override Color TextColour
    {
        get => Color.White;
        set { }
    }

    public void OpenURL() => Open(urlToOpen);

    public static void Open(string page)
    {
        // Only an address: the shell would as gladly start a program.
        if (Uri.TryCreate(page, UriKind.Absolute, out var address) && address.Scheme is "https" or "http" or "mailto")
            Process.Start(new ProcessStartInfo(address.AbsoluteUri) { UseShellExecute = true })?.Dispose();
    }

    protected override void Init() { }

    protected override void SetTextContent(string _text, bool _shouldRenderRightToLeft) =>
        urlToOpen = string.IsNullOrEmpty(_text) ? FallbackUrlToOpen : _text;

    protected override void ForceTextExpansion() { }
}
