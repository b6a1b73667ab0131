using System.Diagnostics;

namespace Korvu.Game.UI;

/// <summary>Opens web pages in the player's browser.</summary>
static class WebPage
{
    /// <summary>
    /// Opens web addresses only, because the operating system would also start programs. Returns whether the page was
    /// opened.
    /// </summary>
    public static bool Open(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page)
            || page.Scheme is not ("https" or "http" or "mailto"))
            return false;
        Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        return true;
    }
}
