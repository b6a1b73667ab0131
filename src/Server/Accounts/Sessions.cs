/*
 * Starts sessions and finds the player behind a ticket. StartAsync stores only the hash of a
 * random ticket and returns the ticket itself, so it cannot be read back later. Both lookups hash
 * the given ticket and compare it with rows that have not expired.
 */
using Dapper;
using Korvu.Records.Calls;
using Korvu.Server.Storage;
using Korvu.Server.Web;

namespace Korvu.Server.Accounts;

public sealed class Sessions(Database database, TimeProvider time)
{
    /// <summary>
    /// Counted from the sign-in; the lookups do not extend it.
    /// </summary>
    static readonly TimeSpan SessionLifetime = TimeSpan.FromDays(7);

    public async Task<PlayerSession> StartAsync(string playerId, bool isNewAccount = false)
    {
        var ticket = Secret.Create();
        var expiryTime = time.GetUtcNow() + SessionLifetime;
        await database.WriteAsync(connection => connection.ExecuteAsync(
            "INSERT INTO sessions (token_hash, player_id, expires) VALUES (@hash, @playerId, @expires)",
            new { hash = Secret.Hash(ticket), playerId, expires = expiryTime.ToUnixTimeMilliseconds() }));
        return new PlayerSession(playerId, ticket, expiryTime.UtcDateTime, isNewAccount)
        {
            Ways = [SignInWay.Device, SignInWay.Email],
        };
    }

    /// <summary>
    /// Gives null if the ticket is unknown or has expired, which includes the exact moment of
    /// expiry.
    /// </summary>
    public Task<Account?> FindAccountAsync(string ticket) => database.ReadAsync(connection =>
        connection.QuerySingleOrDefaultAsync<Account?>("""
            SELECT id AS PlayerId, display_name AS DisplayName FROM sessions JOIN players ON id = player_id
            WHERE token_hash = @hash AND expires > @now
            """, new { hash = Secret.Hash(ticket), now = time.GetUtcNow().ToUnixTimeMilliseconds() }));

    /// <summary>
    /// Reads only the sessions table, for callers that need no display name.
    /// </summary>
    public Task<string?> FindPlayerIdAsync(string ticket) => database.ReadAsync(connection =>
        connection.QuerySingleOrDefaultAsync<string?>(
            "SELECT player_id FROM sessions WHERE token_hash = @hash AND expires > @now",
            new { hash = Secret.Hash(ticket), now = time.GetUtcNow().ToUnixTimeMilliseconds() }));
}
