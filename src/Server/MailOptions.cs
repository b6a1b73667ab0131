namespace Korvu.Server;

/// <summary>The mail server that recovery mails go through. Without a host they are written to the data folder.</summary>
public sealed class MailOptions
{
    public string? Host { get; set; }
    public int Port { get; set; } = 587;
    public string? User { get; set; }
    public string? Password { get; set; }
    public string From { get; set; } = "korvu@localhost";
}
