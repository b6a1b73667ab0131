/*
 * Starts the server on databases of other versions: an old one must be updated with its players
 * kept, and a newer one must be refused. Each test has its own temporary folder and, if enabled,
 * its own PostgreSQL database, because it needs a schema that the shared test server does not
 * have. Databases and servers are disposed before the folder is deleted.
 */
using Dapper;
using Korvu.Server.Storage;
using Korvu.Server.Web;

namespace Korvu.Server.Tests;

public sealed class DatabaseVersionTests
{
    [Fact]
    public async Task The_server_updates_an_old_database_and_keeps_its_players()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-old-database-");
        var options = new ServerOptions
        {
            DataFolder = folder.FullName, PostgreSql = await TestDatabase.CreatePostgreSqlIfEnabledAsync(),
        };
        // Runs the embedded first migration script itself, so the old schema is the real one and
        // not a copy kept in the test.
        using var firstMigration = new StreamReader(
            typeof(Database).Assembly.GetManifestResourceStream("Korvu.Server.Storage.Migrations.0001-First.sql")!);
        var firstMigrationSql = await firstMigration.ReadToEndAsync();
        // The update drops the table match_parts, which must also work if it has rows.
        await using (var oldDatabase = Database.Open(options))
            await oldDatabase.WriteAsync(connection => connection.ExecuteAsync(firstMigrationSql + """
                INSERT INTO players (id, created, display_name) VALUES ('OLD', 0, 'Nacho#1');
                INSERT INTO device_logins (device_hash, player_id) VALUES (@device, 'OLD');
                INSERT INTO match_parts (room_id, game, player_id, victory, created) VALUES ('room', 1, 'OLD', 1, 0);
                """, new { device = Secret.Hash("Device-of-long-ago") }));

        // The first start applies the missing migrations. The second must cope with a database
        // that is already up to date.
        for (var start = 0; start < 2; start++)
        {
            await using var server = await GameServer.StartAsync(options);
            using var client = new BackendConnection(server.Address);
            // With CreateAccount false, signing in succeeds only if the device row from before the
            // update still leads to its player.
            Assert.Equal("OLD",
                (await client.CallAsync(new SignInWithDevice("Device-of-long-ago", CreateAccount: false))).PlayerId);
            Assert.Equal("Nacho#1", (await client.CallAsync(new GetAccount("OLD"))).DisplayName);
        }
        folder.Delete(recursive: true);
    }

    [Fact]
    public async Task The_server_refuses_a_database_that_a_newer_server_has_updated()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-newer-database-");
        var options = new ServerOptions
        {
            DataFolder = folder.FullName, PostgreSql = await TestDatabase.CreatePostgreSqlIfEnabledAsync(),
        };
        // Brings the database up to date and then records a script that this server does not know,
        // as a later server would leave it.
        await using (var newerDatabase = Database.Open(options))
        {
            await newerDatabase.ApplyMigrationsAsync();
            await newerDatabase.WriteAsync(connection =>
                connection.ExecuteAsync(
                    "INSERT INTO SchemaVersions (ScriptName, Applied) VALUES ('9999-Later.sql', CURRENT_TIMESTAMP)"));
        }
        // The refusal comes while starting, so no server ever runs on the newer database.
        var exception = await Assert.ThrowsAsync<InvalidDataException>(() => GameServer.StartAsync(options));
        Assert.Contains("newer", exception.Message);
        folder.Delete(recursive: true);
    }
}
