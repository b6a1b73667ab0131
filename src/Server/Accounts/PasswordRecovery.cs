using System.Data.Common;
using System.Threading.Channels;
using Dapper;
using Korvu.Records.Calls;
using Korvu.Server.Content;
using Korvu.Server.Storage;
using Korvu.Server.Web;

namespace Korvu.Server.Accounts;

public sealed class PasswordRecovery(Database database, Passwords passwords, MailSender mailSender,
    ServerAddress serverAddress, ServerOnlyContent content, TimeProvider time, ILogger<PasswordRecovery> log)
    : BackgroundService
{
    static readonly TimeSpan LinkLifetime = TimeSpan.FromHours(1);

    // Without this limit, anybody could flood a stranger's mailbox.
    static readonly TimeSpan MinTimeBetweenMails = TimeSpan.FromMinutes(2);

    readonly Channel<SendRecoveryMail> requests = Channel.CreateBounded<SendRecoveryMail>(
        new BoundedChannelOptions(1000) { FullMode = BoundedChannelFullMode.DropWrite });

    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>
    /// The mail is sent in the background, so that the response time does not reveal whether the account exists.
    /// </summary>
    public EmptyReply RequestMail(SendRecoveryMail call)
    {
        requests.Writer.TryWrite(call);
        return new EmptyReply();
    }

    protected override async Task ExecuteAsync(CancellationToken stoppingToken)
    {
        await foreach (var call in requests.Reader.ReadAllAsync(stoppingToken))
        {
            try
            {
                await SendMailAsync(call);
            }
            catch (Exception error) when (error is DbException or IOException)
            {
                log.LogError(error, "A player gets no mail for a new password.");
            }
        }
    }

    async Task SendMailAsync(SendRecoveryMail call)
    {
        var email = call.Email.ToLowerInvariant();
        var token = Secret.Create();
        var parameters = new
        {
            tokenHash = Secret.Hash(token),
            email,
            deviceHash = Secret.Hash(call.DeviceId ?? ""),
            expires = (time.GetUtcNow() + LinkLifetime).ToUnixTimeMilliseconds(),
            minTimeBetweenMails = (long)MinTimeBetweenMails.TotalMilliseconds,
        };
        var isLinkAdded = await database.WriteAsync(async connection =>
        {
            // All links have the same lifetime, so the time when a link expires tells when it was sent.
            var insertedRowCount = await connection.ExecuteAsync("""
                INSERT INTO recoveries (token_hash, email, expires, device_hash)
                SELECT @tokenHash, email, @expires, @deviceHash
                FROM email_logins
                WHERE email = @email
                    AND NOT EXISTS
                    (SELECT 1 FROM recoveries WHERE email = @email AND expires > @expires - @minTimeBetweenMails)
                """, parameters);
            // Only the device in device_hash will be able to sign in without the new password. If two devices have
            // requested links, one of them may be a thief's, so both will need the new password.
            await connection.ExecuteAsync("""
                UPDATE recoveries SET device_hash = NULL
                WHERE email = @email
                    AND EXISTS
                    (SELECT 1 FROM recoveries WHERE email = @email AND device_hash IS DISTINCT FROM @deviceHash)
                """, parameters);
            return insertedRowCount > 0;
        });
        if (!isLinkAdded)
            return;
        var texts = await FindTextsInPlayersLanguageAsync(token);
        await mailSender.QueueAsync(email, texts.subject,
            texts.mail.Replace("{link}", $"{serverAddress.PublicAddress}/recovery/{token}"));
    }

    public async Task<RecoveryTexts> FindTextsInPlayersLanguageAsync(string token)
    {
        var language = await database.ReadAsync(connection => connection.QuerySingleOrDefaultAsync<string?>("""
            SELECT language FROM recoveries JOIN email_logins USING (email) JOIN players ON players.id = player_id
            WHERE token_hash = @hash
            """, new { hash = Secret.Hash(token) }));
        return content.PasswordResetTexts.Find(texts => texts.language == language) ?? content.PasswordResetTexts[0];
    }

    /// <summary>
    /// Returns false if the link has expired or was used before. Otherwise, all sessions end, and only the device that
    /// requested the link can still sign in without the password.
    /// </summary>
    public Task<bool> TrySetPasswordAsync(string token, string password)
    {
        var (tokenHash, passwordHash) = (Secret.Hash(token), passwords.Hash(password));
        return database.WriteAsync(async connection =>
        {
            var (email, deviceHash) = await connection.QuerySingleOrDefaultAsync<(string?, string?)>(
                "SELECT email, device_hash FROM recoveries WHERE token_hash = @tokenHash AND expires > @Now",
                new { tokenHash, Now });
            if (email == null)
                return false;
            await connection.ExecuteAsync("""
                UPDATE email_logins SET password_hash = @passwordHash WHERE email = @email;
                DELETE FROM sessions WHERE player_id = (SELECT player_id FROM email_logins WHERE email = @email);
                DELETE FROM device_logins
                WHERE player_id = (SELECT player_id FROM email_logins WHERE email = @email)
                    AND device_hash <> COALESCE(@deviceHash, '');
                DELETE FROM recoveries WHERE email = @email;
                """, new { email, passwordHash, deviceHash });
            return true;
        });
    }
}
