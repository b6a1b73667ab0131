/*
 * Stores recovery links and redeems them for a new password. SendMailAsync saves the hash of a new
 * token and mails the token itself, so the table alone does not yield a working link.
 * FindTextsAsync and SetPasswordAsync hash the token they are given and look up that row.
 */
using Dapper;
using Korvu.Records.Calls;
using Korvu.Server.Content;
using Korvu.Server.Storage;
using Korvu.Server.Web;

namespace Korvu.Server.Accounts;

/// <summary>Lets a player who forgot the password choose a new one, through a link sent by mail.</summary>
public sealed class Recovery(Database database, Passwords passwords, Postman postman, ServerAddress address, ServerTables tables, TimeProvider time)
{
    /// <summary>
    /// SendMailAsync also relies on this being the same for all links, as it derives the sending
    /// time from the expiry.
    /// </summary>
    static readonly TimeSpan Life = TimeSpan.FromHours(1);

    // Nobody can fill a stranger's mailbox.
    static readonly TimeSpan BetweenMails = TimeSpan.FromMinutes(2);

    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    public async Task SendMailAsync(SendRecoveryMail call)
    {
        var email = call.Email.ToLowerInvariant();
        var token = Secret.Create();
        // Adds a row only if the address has a login and got no link in the last two minutes. A
        // link sent at 12:00 expires at 13:00. At 12:01, justSent is 12:59, so that link still
        // blocks a new one; at 12:02 it is 13:00 and no longer does.
        var due = await database.WriteAsync(connection => connection.ExecuteAsync("""
            INSERT INTO recoveries (token_hash, email, expires) SELECT @hash, email, @expires FROM email_logins
            WHERE email = @email AND NOT EXISTS (SELECT 1 FROM recoveries WHERE email = @email AND expires > @justSent)
            """, new
        {
            hash = Secret.Hash(token),
            email,
            expires = (time.GetUtcNow() + Life).ToUnixTimeMilliseconds(),
            justSent = (time.GetUtcNow() + Life - BetweenMails).ToUnixTimeMilliseconds(),
        }));
        // Zero means an unknown address or a recent link; the caller is not told which.
        if (due == 0)
            return;
        // Finds the language through the row inserted above, so it cannot run earlier.
        var texts = await FindTextsAsync(token);
        await postman.SendAsync(email, texts.subject, texts.mail.Replace("{link}", $"{address.Public}/recovery/{token}"));
    }

    /// <summary>The page's texts in the language of the player whom the link is for.</summary>
    public async Task<RecoveryTexts> FindTextsAsync(string token)
    {
        var language = await database.ReadAsync(connection => connection.QuerySingleOrDefaultAsync<string?>("""
            SELECT language FROM recoveries JOIN email_logins USING (email) JOIN players ON players.id = player_id WHERE token_hash = @hash
            """, new { hash = Secret.Hash(token) }));
        // An unknown token gives no language and falls back to the first entry, so the table must
        // not be empty.
        return tables.Recovery.Find(texts => texts.language == language) ?? tables.Recovery[0];
    }

    /// <summary>Answers whether the link was still good. It works once, and whoever was signed in has to sign in again.</summary>
    public Task<bool> SetPasswordAsync(string token, string password)
    {
        // The slow password hashing is done before the database work begins.
        var (hash, newPassword) = (Secret.Hash(token), passwords.Hash(password));
        return database.WriteAsync(async connection =>
        {
            // A link whose expiry equals the current time no longer counts.
            var email = await connection.QuerySingleOrDefaultAsync<string?>(
                "SELECT email FROM recoveries WHERE token_hash = @hash AND expires > @Now", new { hash, Now });
            if (email == null)
                return false;
            // Deletes all links of the address, so older unused ones stop working too. The
            // sessions go by player, which signs out every device.
            await connection.ExecuteAsync("""
                UPDATE email_logins SET password_hash = @newPassword, failures = 0, locked_until = 0 WHERE email = @email;
                DELETE FROM sessions WHERE player_id = (SELECT player_id FROM email_logins WHERE email = @email);
                DELETE FROM recoveries WHERE email = @email;
                """, new { email, newPassword });
            return true;
        });
    }
}
