using Dapper;
using Korvu.Records.Calls;
using Korvu.Server.Storage;
using Korvu.Server.Web;

namespace Korvu.Server.Accounts;

/// <summary>Lets a player who forgot the password choose a new one, through a link sent by mail.</summary>
public sealed class Recovery(Database database, Passwords passwords, Postman postman, ServerAddress address, TimeProvider time)
{
    private static readonly TimeSpan Life = TimeSpan.FromHours(1);

    public async Task SendMailAsync(SendRecoveryMail call)
    {
        var email = call.Email.ToLowerInvariant();
        var token = Secret.Create();
        var known = await database.WriteAsync(connection => connection.ExecuteAsync("""
            INSERT INTO recoveries (token_hash, email, expires) SELECT @hash, email, @expires FROM email_logins WHERE email = @email
            """, new { hash = Secret.Hash(token), email, expires = (time.GetUtcNow() + Life).ToUnixTimeMilliseconds() }));
        if (known > 0)
            await postman.SendAsync(email, "Your Korvu password", $"""
                Somebody, probably you, asked for a new password for your Korvu account.

                Choose one here within an hour: {address.Public}/recovery/{token}

                If it was not you, there is nothing to do.
                """);
    }

    public async Task SetPasswordAsync(string token, string password)
    {
        passwords.Check(password);
        var parameters = new { hash = Secret.Hash(token), now = time.GetUtcNow().ToUnixTimeMilliseconds(), password = passwords.Hash(password) };
        await database.WriteAsync(async connection =>
        {
            var email = await connection.QuerySingleOrDefaultAsync<string?>(
                "SELECT email FROM recoveries WHERE token_hash = @hash AND expires > @now", parameters)
                ?? throw new CallException(CallError.NotFound, "This link is too old or was used. Please ask for a new one.");
            await connection.ExecuteAsync(
                "UPDATE email_logins SET password_hash = @password, failures = 0, locked_until = 0 WHERE email = @email",
                new { email, parameters.password });
            // Whoever knew the old password is out, and no other link works any more.
            await connection.ExecuteAsync(
                "DELETE FROM sessions WHERE player_id = (SELECT player_id FROM email_logins WHERE email = @email)", new { email });
            return await connection.ExecuteAsync("DELETE FROM recoveries WHERE email = @email", new { email });
        });
    }
}
