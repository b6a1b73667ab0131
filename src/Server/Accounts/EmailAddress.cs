using System.Net.Mail;

namespace Korvu.Server.Accounts;

/// <summary>Checks that a text is a single plain address to which mail can be sent.</summary>
public static class EmailAddress
{
    public static bool IsValid(string text) =>
        text.Length <= 254 && MailAddress.TryCreate(text, out var address) && address.Address == text
        && address.Host.Contains('.')
        && Uri.CheckHostName(address.Host) == UriHostNameType.Dns;
}
