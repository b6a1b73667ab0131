namespace Korvu.Server;

public sealed class MailOptions
{
    /// <summary>Without a host, mails are only written to the data folder.</summary>
    public string? Host { get; set; }

    public int Port { get; set; } = 587;
    public string? User { get; set; }
    public string? Password { get; set; }
    public string From { get; set; } = "korvu@localhost";
}
