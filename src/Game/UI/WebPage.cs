using System.Diagnostics;

namespace Korvu.Game.UI;

/// <summary>Shows pages in the player's browser.</summary>
static class WebPage
{
    /// <summary>Whether it was an address. Nothing else is opened: the shell would as gladly start a program.</summary>
    public static bool Open(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme is not ("https" or "http" or "mailto"))
            return false;
        Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        return true;
    }
}
