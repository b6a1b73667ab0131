using System.Diagnostics;

namespace Korvu.Game.UI;

/// <summary>Opens web pages in the player's browser.</summary>
static class WebPage
{
    /// <summary>
    /// Opens a web or mail address. Refuses all other addresses and returns false, because they could start a program
    /// on the player's machine.
    /// </summary>
    public static bool Open(string? address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri)
            || uri.Scheme is not ("https" or "http" or "mailto"))
            return false;
        Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        return true;
    }
}
