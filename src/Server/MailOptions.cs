namespace Korvu.Server;

/// <summary>The settings of the mail server. Without a host, mails are only written to the data folder.</summary>
public sealed class MailOptions
{
    public string? Host { get; set; }
    public int Port { get; set; } = 587;
    public string? User { get; set; }
    public string? Password { get; set; }
    public string From { get; set; } = "korvu@localhost";
}
