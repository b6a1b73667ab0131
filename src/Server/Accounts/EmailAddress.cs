/*
 * Accepts only a bare address without a display name, whose host is a DNS name with a dot.
 */
using System.Net.Mail;

namespace Korvu.Server.Accounts;

public static class EmailAddress
{
    public static bool IsValid(string text) =>
        text.Length <= 254 && MailAddress.TryCreate(text, out var address) && address.Address == text
        && address.Host.Contains('.')
        && Uri.CheckHostName(address.Host) == UriHostNameType.Dns;
}
