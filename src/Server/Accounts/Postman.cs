using System.Net;
using System.Net.Mail;
using System.Net.Mime;
using System.Text;

namespace Korvu.Server.Accounts;

/// <summary>Sends mails, or lays them into the data folder where no mail server is set.</summary>
public sealed class Postman(ServerOptions options, ILogger<Postman> log)
{
    public async Task SendAsync(string to, string subject, string body)
    {
        using var mail = new MailMessage(options.Mail.From, to, subject, body.ReplaceLineEndings("\r\n"))
        {
            // Plain text, so that a link stays whole also for whoever reads the file.
            BodyTransferEncoding = TransferEncoding.EightBit,
            BodyEncoding = Encoding.UTF8,
            SubjectEncoding = Encoding.UTF8,
        };
        using var client = new SmtpClient();
        if (options.Mail.Host is { Length: > 0 } host)
        {
            client.Host = host;
            client.Port = options.Mail.Port;
            client.EnableSsl = true;
            client.Credentials = new NetworkCredential(options.Mail.User, options.Mail.Password);
        }
        else
        {
            client.DeliveryMethod = SmtpDeliveryMethod.SpecifiedPickupDirectory;
            client.PickupDirectoryLocation = Directory.CreateDirectory(Path.Combine(options.DataFolder, "mails")).FullName;
            log.LogWarning("A mail was not sent, since no mail server is set. It is in {Folder}.", client.PickupDirectoryLocation);
        }
        await client.SendMailAsync(mail);
    }
}
