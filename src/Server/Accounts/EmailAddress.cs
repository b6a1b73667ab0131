using System.Net.Mail;

namespace Korvu.Server.Accounts;

/// <summary>Checks e-mail addresses that players enter.</summary>
public static class EmailAddress
{
    public static bool IsValid(string text) =>
        text.Length <= 254 && MailAddress.TryCreate(text, out var address) && address.Address == text
        && address.Host.Contains('.')
        && Uri.CheckHostName(address.Host) == UriHostNameType.Dns;
}
