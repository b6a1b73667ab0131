using System.Diagnostics;

namespace Korvu.Game.UI;

static class WebPage
{
    public static bool Open(string? address)
    {
        // An address with another scheme, such as "file", could start a program on the player's machine.
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri)
            || uri.Scheme is not ("https" or "http" or "mailto"))
            return false;
        Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        return true;
    }
}
