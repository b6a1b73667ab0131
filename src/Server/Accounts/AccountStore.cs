/*
 * Keeps player accounts and their device and e-mail logins in the database, and starts a session
 * once a login has been matched to a player. A device signs in by the hash of its id and may
 * create an account on the way; an e-mail login has to be linked to an existing player first.
 * Invalid or conflicting requests end in a CallException. Because calls can run at the same time,
 * the writes leave uniqueness to the SQL statements and then check what was stored.
 */
using System.Net;
using System.Security.Cryptography;
using Dapper;
using Korvu.Records.Calls;
using Korvu.Server.Players;
using Korvu.Server.Storage;
using Korvu.Server.Web;

namespace Korvu.Server.Accounts;

public sealed class AccountStore(Database database, Sessions sessions, Passwords passwords,
    RateLimits limits, TimeProvider time)
{
    /// <summary>
    /// Unix time in milliseconds, the unit of players.created, which GetProfileAsync converts back.
    /// </summary>
    long Now => time.GetUtcNow().ToUnixTimeMilliseconds();

    /// <summary>
    /// Finds the player by the hash of the device id. An unknown device gets a new account only if
    /// the call asks for one; otherwise the result is NotFound.
    /// </summary>
    public async Task<PlayerSession> SignInWithDeviceAsync(SignInWithDevice call)
    {
        CheckDeviceId(call.DeviceId);
        var deviceHash = Secret.Hash(call.DeviceId);
        var knownPlayerId = await database.ReadAsync(connection => connection.QuerySingleOrDefaultAsync<string?>(
            "SELECT player_id FROM device_logins WHERE device_hash = @deviceHash", new { deviceHash }));
        if (knownPlayerId != null)
            return await sessions.StartAsync(knownPlayerId);
        if (!call.CreateAccount)
            throw new CallException(CallError.NotFound, "No account knows this device.");

        // 8 random bytes give an id of 16 hexadecimal digits.
        var newPlayerId = Convert.ToHexString(RandomNumberGenerator.GetBytes(8));
        var deviceOwnerId = await database.WriteAsync(async connection =>
        {
            // The player row comes first, because the device login refers to it.
            await connection.ExecuteAsync(
                "INSERT INTO players (id, created) VALUES (@newPlayerId, @Now)", new { newPlayerId, Now });
            await connection.ExecuteAsync("""
                INSERT INTO device_logins (device_hash, player_id) VALUES (@deviceHash, @newPlayerId)
                ON CONFLICT DO NOTHING
                """, new { deviceHash, newPlayerId });
            // Reads back who owns the device now. If calls A and B race and A's login is stored
            // first, B's insert does nothing, B reads A's id, deletes its own player and returns
            // A's id.
            var storedOwnerId = await connection.QuerySingleAsync<string>(
                "SELECT player_id FROM device_logins WHERE device_hash = @deviceHash", new { deviceHash });
            // A simultaneous call may have created another player for this device.
            if (storedOwnerId != newPlayerId)
                await connection.ExecuteAsync("DELETE FROM players WHERE id = @newPlayerId", new { newPlayerId });
            return storedOwnerId;
        });
        // The call that lost such a race reports isNewAccount as false, since the returned owner
        // is not the player it created.
        return await sessions.StartAsync(deviceOwnerId, isNewAccount: deviceOwnerId == newPlayerId);
    }

    /// <summary>
    /// Checks the rate limit before the password, so a blocked caller gets TooManyCalls even with
    /// the right password.
    /// </summary>
    public async Task<PlayerSession> SignInWithEmailAsync(SignInWithEmail call, IPAddress ipAddress)
    {
        // LinkEmailAsync stores addresses in lower case, so the lookup has to use the same form.
        var email = call.Email.ToLowerInvariant();
        if (!limits.MayTryPassword(ipAddress, email))
            throw new CallException(CallError.TooManyCalls, "Too many wrong passwords. Please wait some minutes.");
        // An unknown address yields a tuple of two nulls, not an exception.
        var login = await database.ReadAsync(connection =>
            connection.QuerySingleOrDefaultAsync<(string? PlayerId, string? PasswordHash)>(
                "SELECT player_id, password_hash FROM email_logins WHERE email = @email", new { email }));
        // Verify also runs with a null hash when the address is unknown. It must return false
        // then, because PlayerId is null as well.
        if (passwords.Verify(login.PasswordHash, call.Password))
            return await sessions.StartAsync(login.PlayerId!);
        // An unknown address and a wrong password are counted alike and give the same error.
        limits.CountWrongPassword(ipAddress, email);
        throw new CallException(CallError.NotSignedIn, "The e-mail address or the password is wrong.");
    }

    /// <summary>
    /// Finds a player by id, display name or e-mail address. A criterion that is null matches no
    /// row, because SQL comparisons with null are not true.
    /// </summary>
    public async Task<Account> GetAccountAsync(GetAccount call)
    {
        // Names match regardless of case, but the exact spelling sorts first: if both Ann and ann
        // exist, asking for ann returns ann. QueryFirst then takes the top row.
        var account = await database.ReadAsync(connection => connection.QueryFirstOrDefaultAsync<Account>("""
            SELECT id AS PlayerId, display_name AS DisplayName FROM players
            WHERE id = @PlayerId OR lower(display_name) = lower(@DisplayName)
                OR id = (SELECT player_id FROM email_logins WHERE email = @Email)
            ORDER BY CASE WHEN display_name = @DisplayName THEN 0 ELSE 1 END
            """, call with { Email = call.Email?.ToLowerInvariant() }));
        return account ?? throw new CallException(CallError.NotFound, "There is no such player.");
    }

    /// <summary>
    /// Linking a device again to the same player succeeds, with or without Force.
    /// </summary>
    public async Task LinkDeviceAsync(string playerId, LinkDevice call)
    {
        CheckDeviceId(call.DeviceId);
        var parameters = new { deviceHash = Secret.Hash(call.DeviceId), playerId };
        var deviceOwnerId = await database.WriteAsync(async connection =>
        {
            // With Force, a device that belongs to another player moves to this one; without it,
            // the existing owner stays. Only this fixed SQL text is interpolated, while the values
            // are passed as parameters.
            await connection.ExecuteAsync($"""
                INSERT INTO device_logins (device_hash, player_id) VALUES (@deviceHash, @playerId)
                ON CONFLICT (device_hash) DO {(call.Force ? "UPDATE SET player_id = excluded.player_id" : "NOTHING")}
                """, parameters);
            return await connection.QuerySingleAsync<string>(
                "SELECT player_id FROM device_logins WHERE device_hash = @deviceHash", parameters);
        });
        // The owner read back in the same write tells whether the link took effect.
        if (deviceOwnerId != playerId)
            throw new CallException(CallError.NotAvailable, "Another account has this device.");
    }

    /// <summary>
    /// Runs the checks that need no database first, then looks for conflicts, and only then hashes
    /// and stores the password.
    /// </summary>
    public async Task LinkEmailAsync(string playerId, LinkEmail call)
    {
        var email = call.Email.ToLowerInvariant();
        if (!EmailAddress.IsValid(email))
            throw new CallException(CallError.InvalidEmailAddress, "This is not an e-mail address.");
        if (!Passwords.IsAcceptable(call.Password))
            throw new CallException(CallError.InvalidPassword, "A password has 8 to 200 characters.");
        // A null user name fails the length pattern, so All is not called on it.
        if (call.UserName is not { Length: >= 3 and <= 20 } || !call.UserName.All(char.IsAsciiLetterOrDigit))
            throw new CallException(CallError.InvalidRequest, "A user name has 3 to 20 letters and digits.");

        // Reports a known conflict before time is spent on hashing.
        await CheckEmailCanBeLinkedAsync(playerId, email, call.UserName);
        // Hashing a password is slow on purpose, so it must not happen inside the transaction.
        var passwordHash = passwords.Hash(call.Password);
        var addedRowCount = await database.WriteAsync(connection => connection.ExecuteAsync("""
            INSERT INTO email_logins (email, player_id, user_name, password_hash)
            VALUES (@email, @playerId, @UserName, @passwordHash)
            ON CONFLICT DO NOTHING
            """, new { email, playerId, call.UserName, passwordHash }));
        // If another call has taken the e-mail address or the user name since the check above, no row is added.
        // Checking again throws the right error.
        if (addedRowCount == 0)
            await CheckEmailCanBeLinkedAsync(playerId, email, call.UserName);
    }

    /// <summary>
    /// Returns the account with the normalized name, which can differ from the one sent.
    /// </summary>
    public async Task<Account> SetDisplayNameAsync(string playerId, string name)
    {
        name = NameRules.Normalize(name, maxLength: 40)
            ?? throw new CallException(CallError.InvalidRequest,
                "A name has 1 to 40 visible characters, and no brackets.");
        // The check for other owners and the update are one statement. The player's own row is
        // excluded, so setting the current name again succeeds.
        var changedRowCount = await database.WriteAsync(connection => connection.ExecuteAsync("""
            UPDATE players SET display_name = @name
            WHERE id = @playerId AND NOT EXISTS (SELECT 1 FROM players WHERE display_name = @name AND id <> @playerId)
            """, new { playerId, name }));
        return changedRowCount > 0 ? new Account(playerId, name)
            : throw new CallException(CallError.NameNotAvailable, "This name is taken.");
    }

    /// <summary>
    /// Accepts only keys of SystemLangToLocLang, and lists them in the error otherwise.
    /// </summary>
    public async Task SetLanguageAsync(string playerId, string language)
    {
        if (!LocLanguagesInfo.SystemLangToLocLang.ContainsKey(language))
            throw new CallException(CallError.InvalidRequest,
                $"The languages are {string.Join(", ", LocLanguagesInfo.SystemLangToLocLang.Keys)}.");
        await database.WriteAsync(connection => connection.ExecuteAsync(
            "UPDATE players SET language = @language WHERE id = @playerId", new { playerId, language }));
    }

    /// <summary>
    /// This method is not async, so a token that is too long throws at the call itself, not when
    /// the task is awaited.
    /// </summary>
    public Task RegisterForPushAsync(string playerId, string deviceToken) => deviceToken.Length > 4096
        ? throw new CallException(CallError.InvalidRequest, "A device token has up to 4096 characters.")
        : database.WriteAsync(connection => connection.ExecuteAsync(
            "UPDATE players SET push_token = @deviceToken WHERE id = @playerId", new { playerId, deviceToken }));

    /// <summary>
    /// The player must exist, because QuerySingle throws when there is no row.
    /// </summary>
    public async Task<Profile> GetProfileAsync(string playerId)
    {
        var (created, language) = await database.ReadAsync(connection => connection.QuerySingleAsync<(long, string)>(
            "SELECT created, language FROM players WHERE id = @playerId", new { playerId }));
        return new Profile(DateTimeOffset.FromUnixTimeMilliseconds(created).UtcDateTime, language);
    }

    /// <summary>
    /// The count is converted to bool: 0 gives false, any other number true.
    /// </summary>
    public Task<bool> HasEmailLoginAsync(string playerId) => database.ReadAsync(connection =>
        connection.ExecuteScalarAsync<bool>(
            "SELECT COUNT(*) FROM email_logins WHERE player_id = @playerId", new { playerId }));

    /// <summary>Also deletes the player's logins, sessions, records and friendships (ON DELETE CASCADE).</summary>
    public Task DeleteAsync(string playerId) => database.WriteAsync(connection =>
        connection.ExecuteAsync("DELETE FROM players WHERE id = @playerId", new { playerId }));

    /// <summary>
    /// Throws the error that fits the conflict, or returns if there is none. The email must already
    /// be in lower case, as it is compared with stored addresses.
    /// </summary>
    async Task CheckEmailCanBeLinkedAsync(string playerId, string email, string userName)
    {
        var logins = (await database.ReadAsync(connection => connection.QueryAsync<(string PlayerId, string Email)>("""
            SELECT player_id, email FROM email_logins
            WHERE player_id = @playerId OR email = @email OR user_name = @userName
            """, new { playerId, email, userName }))).AsList();
        // The order decides which error is reported. A player who already has a login gets
        // AccountAlreadyLinked, even if the address is taken too.
        if (logins.Exists(login => login.PlayerId == playerId))
            throw new CallException(CallError.AccountAlreadyLinked, "This account has an e-mail address.");
        if (logins.Exists(login => login.Email == email))
            throw new CallException(CallError.EmailAddressNotAvailable, "This e-mail address is taken.");
        // Rows left at this point match neither the player nor the address, so the user name must
        // be the conflict.
        if (logins.Count > 0)
            throw new CallException(CallError.NameNotAvailable, "This user name is taken.");
    }

    /// <summary>
    /// Null fails the pattern as well, so it is rejected like an id of 15 or 201 characters.
    /// </summary>
    static void CheckDeviceId(string deviceId)
    {
        if (deviceId is not { Length: >= 16 and <= 200 })
            throw new CallException(CallError.InvalidRequest, "A device id has 16 to 200 characters.");
    }
}
