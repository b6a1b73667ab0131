/*
 * Writes each mail as a file into the mails folder and, if a mail host is set, delivers the files
 * from a background loop. QueueAsync writes the file and releases a signal; ExecuteAsync wakes on
 * that signal or after the retry interval and goes through the whole folder. Waiting mails exist
 * only as files there, so they survive a restart. A file is deleted once its mail is sent, refused
 * for good or too old.
 */
using MailKit;
using MailKit.Net.Smtp;
using MailKit.Security;
using MimeKit;

namespace Korvu.Server.Accounts;

/// <summary>Keeps each mail in a file until the mail server has accepted it.</summary>
public sealed class MailSender(ServerOptions options, TimeProvider time, ILogger<MailSender> log) : BackgroundService
{
    static readonly TimeSpan RetryInterval = TimeSpan.FromMinutes(1);

    // The links in older mails have expired.
    static readonly TimeSpan MailLifetime = TimeSpan.FromHours(1);

    /// <summary>
    /// Counts queued mails, so a mail that arrives during a pass still causes another pass right
    /// after it.
    /// </summary>
    readonly SemaphoreSlim newMailSignal = new(0);
    /// <summary>
    /// Lets one pass run at a time, since two passes over the same file would send its mail twice.
    /// </summary>
    readonly SemaphoreSlim sendLock = new(1);

    // The mails contain links into players' accounts, so other users of the machine must not read them.
    readonly DirectoryInfo folder = OperatingSystem.IsWindows()
        ? Directory.CreateDirectory(Path.Combine(options.DataFolder, "mails"))
        : Directory.CreateDirectory(Path.Combine(options.DataFolder, "mails"),
            UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);

    public async Task QueueAsync(string to, string subject, string body)
    {
        using var mail = new MimeMessage();
        mail.From.Add(MailboxAddress.Parse(options.Mail.From));
        mail.To.Add(MailboxAddress.Parse(to));
        mail.Subject = subject;
        // Without a mail server, the administrator reads the mails in their files.
        const ContentEncoding readableEncoding = ContentEncoding.EightBit;
        mail.Body = new TextPart("plain") { Text = body, ContentTransferEncoding = readableEncoding };

        // Without the ending .eml, SendWaitingMailsAsync ignores the file until it is complete.
        var incompletePath = Path.Combine(folder.FullName, $"{time.GetUtcNow():yyyyMMddHHmmssfff}-{Guid.NewGuid():N}");
        // CreateNew fails instead of overwriting if the name is already taken.
        var fileOptions = new FileStreamOptions { Mode = FileMode.CreateNew, Access = FileAccess.Write };
        // Setting UnixCreateMode throws on Windows, hence the check.
        if (!OperatingSystem.IsWindows())
            fileOptions.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        // The file must be closed before the move, because Windows does not rename a file that is
        // open like this.
        await using (var file = new FileStream(incompletePath, fileOptions))
            await mail.WriteToAsync(file);
        File.Move(incompletePath, incompletePath + ".eml");

        if (options.Mail.Host is { Length: > 0 })
            newMailSignal.Release();
        else
            log.LogWarning("A mail was not sent, since no mail server is set. It is in {Folder}.", folder.FullName);
    }

    public async Task SendWaitingMailsAsync()
    {
        await sendLock.WaitAsync();
        try
        {
            // Names begin with the UTC time down to the millisecond, so sorting by name sends the
            // oldest mail first. An exception that leaves TryDeliverAsync ends the pass, and the
            // remaining files wait for the next one.
            foreach (var file in folder.GetFiles("*.eml").OrderBy(file => file.Name))
                await TryDeliverAsync(file);
        }
        finally
        {
            sendLock.Release();
        }
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        // Without a host the loop never starts, so the files stay for the administrator to read.
        if (options.Mail.Host is not { Length: > 0 })
            return;
        while (true)
        {
            try
            {
                // Runs before the first wait, so mails left over from an earlier run go out at
                // startup.
                await SendWaitingMailsAsync();
            }
            catch (Exception error)
                when (error is IOException or ProtocolException or CommandException or AuthenticationException
                    or System.Net.Sockets.SocketException or SslHandshakeException)
            {
                log.LogWarning("Mails cannot be sent and are tried again: {Reason}", error.Message);
            }
            // Returns on a new mail or after a minute, whichever comes first. Stopping the service
            // cancels this wait, and the exception ends the loop.
            await newMailSignal.WaitAsync(RetryInterval, stoppingToken);
        }
    }

    /// <summary>
    /// Handles only refusals of an SMTP command. A lost connection or failed sign-in passes through
    /// to ExecuteAsync, so the file stays for a later pass.
    /// </summary>
    async Task TryDeliverAsync(FileInfo mailFile)
    {
        try
        {
            // The write time is when the mail was queued, as renaming does not change it. A mail
            // queued 61 minutes ago skips delivery and is just deleted.
            if (time.GetUtcNow() - mailFile.LastWriteTimeUtc < MailLifetime)
                await DeliverAsync(mailFile.FullName);
            mailFile.Delete();
        }
        catch (SmtpCommandException refusal) when ((int)refusal.StatusCode >= 500)
        {
            log.LogWarning("The mail server refuses a mail for good: {Reason}", refusal.Message);
            mailFile.Delete();
        }
        catch (SmtpCommandException refusal)
        {
            // The other mails must not wait for this one.
            log.LogWarning("The mail server refuses a mail for now: {Reason}", refusal.Message);
        }
    }

    async Task DeliverAsync(string path)
    {
        using var mail = await MimeMessage.LoadAsync(path);
        using var client = new SmtpClient();
        // Only a mail server on the same machine may be used without encryption.
        var security = options.Mail is { Host: "localhost" or "127.0.0.1" or "::1" }
            ? SecureSocketOptions.StartTlsWhenAvailable
            : options.Mail.Port == 465 ? SecureSocketOptions.SslOnConnect
            : SecureSocketOptions.StartTls;
        await client.ConnectAsync(options.Mail.Host!, options.Mail.Port, security);
        // Without a user name, the mail is sent without signing in.
        if (options.Mail.User is { Length: > 0 } user)
            await client.AuthenticateAsync(user, options.Mail.Password ?? "");
        await client.SendAsync(mail);
        await client.DisconnectAsync(quit: true);
    }
}
