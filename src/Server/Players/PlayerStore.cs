/*
 * Reads players from the database and saves their changes, with a version number that detects
 * competing writes. ChangeAsync reads a player, runs the change on that copy and tries to save it;
 * if the stored version has moved on, it starts again with a fresh copy. ReadAsync also sets up a
 * player who has no records yet.
 */
using Dapper;
using Korvu.Server.Economy;
using Korvu.Server.Storage;

namespace Korvu.Server.Players;

public sealed class PlayerStore(Database database, NewPlayerSetup newPlayerSetup)
{
    /// <summary>
    /// Changes to one player queue here instead of making each other retry. Players can share a
    /// lock, which only costs waiting time.
    /// </summary>
    readonly SemaphoreSlim[] playerLocks = [.. Enumerable.Range(0, 1024).Select(_ => new SemaphoreSlim(1))];

    /// <param name="change">Runs again if another server changes the same player in the meantime.</param>
    public async Task<T> ChangeAsync<T>(string playerId, Func<Player, T> change)
    {
        // The cast keeps the index from being negative: a hash code of -1 becomes 4294967295,
        // which gives index 1023.
        var playerLock = playerLocks[(uint)playerId.GetHashCode() % playerLocks.Length];
        await playerLock.WaitAsync();
        try
        {
            while (true)
            {
                var player = await ReadAsync(playerId);
                var result = change(player);
                if (await TrySaveAsync(player))
                    return result;
            }
        }
        finally
        {
            playerLock.Release();
        }
    }

    /// <summary>Also gives a new player the starting items.</summary>
    public async Task<Player> ReadAsync(string playerId)
    {
        var rows = (await database.ReadAsync(connection =>
            connection.QueryAsync<(long Version, long Created, string? Key, string Value)>("""
                SELECT version, created, key, value FROM players LEFT JOIN player_records ON player_id = id
                WHERE id = @playerId
                """, new { playerId }))).AsList();
        // The left join yields one row with a null key for a player without records, so no rows
        // means no player.
        if (rows.Count == 0)
            throw new UnknownPlayerException();
        var player = new Player(playerId, rows[0].Version, rows[0].Created,
            rows.Where(row => row.Key != null).ToDictionary(row => row.Key!, row => row.Value));
        if (!player.IsNew)
            return player;
        newPlayerSetup.Apply(player);
        await TrySaveAsync(player);
        // Reads again whether or not the save succeeded, because this copy's version is outdated
        // either way.
        return await ReadAsync(playerId);
    }

    async Task<bool> TrySaveAsync(Player player)
    {
        var changes = player.GetChanges();
        return changes.Count == 0 || await database.WriteAsync(async connection =>
        {
            // If two copies hold version 7, the first save raises it to 8 and the second matches
            // no row, so it returns false before writing records.
            var updatedRowCount = await connection.ExecuteAsync(
                "UPDATE players SET version = version + 1 WHERE id = @Id AND version = @Version",
                new { player.Id, player.Version });
            if (updatedRowCount == 0)
                return false;
            foreach (var (key, value) in changes)
                await connection.ExecuteAsync("""
                    INSERT INTO player_records (player_id, key, value) VALUES (@Id, @key, @value)
                    ON CONFLICT (player_id, key) DO UPDATE SET value = excluded.value
                    """, new { player.Id, key, value });
            return true;
        });
    }
}
