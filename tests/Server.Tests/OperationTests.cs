/*
 * Checks how a server behaves for its operator: content that changes while it runs, the health
 * address, the permissions of its data files and the deletion of old records. Each test starts its
 * own TestServer and disposes it at the end, so a test can damage files, tables or the clock
 * without affecting the others. Local functions ask the same question before and after such a
 * change.
 */
using System.Net;
using Dapper;
using Korvu.Records.Content;
using Korvu.Server.Storage;
using Korvu.Server.Tests.Rooms;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

/// <summary>Tests the features for people who run a server.</summary>
public sealed class OperationTests
{
    [Fact]
    public async Task A_running_server_reads_a_changed_status_file_and_ignores_a_broken_one()
    {
        var contentFolder = Directory.CreateTempSubdirectory("korvu-content-");
        foreach (var file in Directory.GetFiles(ContentFiles.DefaultFolder, "*", SearchOption.AllDirectories))
        {
            // Keeping the relative path preserves the subfolders, so the server finds each file
            // where it expects it.
            var copy = Path.Combine(contentFolder.FullName, Path.GetRelativePath(ContentFiles.DefaultFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        var statusFile = Path.Combine(contentFolder.FullName, "server", "ServiceStatus.json");
        // Sets a fixed modification time, one minute apart per call, since two quick writes might
        // otherwise carry the same time.
        void WriteStatus(string json, int writtenAtMinute)
        {
            File.WriteAllText(statusFile, json);
            File.SetLastWriteTimeUtc(statusFile, new DateTime(2026, 1, 1, 0, writtenAtMinute, 0, DateTimeKind.Utc));
        }

        var server = new TestServer { Options = { ContentFolder = contentFolder.FullName } };
        await server.InitializeAsync();
        var player = await server.NewPlayerAsync();
        // Asks through a player's call, so the test sees what clients are told. Single also
        // requires exactly one value in the answer.
        async Task<bool> IsInMaintenanceAsync() => RecordJson.Read<ServerStatusData>(
            (await player.CallAsync(new GetTitleData([TitleDataKeys.ServiceStatusData]))).Values.Single())
            .MaintenanceModeEnabled;

        Assert.False(await IsInMaintenanceAsync());
        WriteStatus("[\n{\"MaintenanceModeEnabled\":true}\n]\n", writtenAtMinute: 1);
        Assert.True(await IsInMaintenanceAsync());
        // The word perhaps is not valid JSON. The server must keep the last readable status, which
        // is true; falling back to false would fail the next check.
        WriteStatus("[\n{\"MaintenanceModeEnabled\":perhaps}\n]\n", writtenAtMinute: 2);
        Assert.True(await IsInMaintenanceAsync());

        // The broken file is still in place. A running server tolerates it, but a new one must
        // refuse to start with it.
        await Assert.ThrowsAsync<InvalidDataException>(() => GameServer.StartAsync(server.Options));
        await server.DisposeAsync();
        contentFolder.Delete(recursive: true);
    }

    [Fact]
    public async Task A_server_that_cannot_store_anything_is_not_healthy()
    {
        var server = new TestServer();
        await server.InitializeAsync();
        using var http = new HttpClient();
        async Task<HttpStatusCode> GetHealthAsync() =>
            (await http.GetAsync($"{server.Host.Address}/health")).StatusCode;

        Assert.Equal(HttpStatusCode.OK, await GetHealthAsync());
        // Without this table, the health check must fail although the server still answers.
        await server.RenameTableAsync("SchemaVersions", "away");
        Assert.Equal(HttpStatusCode.ServiceUnavailable, await GetHealthAsync());
        await server.DisposeAsync();
    }

    [Fact]
    public async Task Other_users_of_the_machine_cannot_read_the_database()
    {
        var server = new TestServer();
        await server.InitializeAsync();
        // Elsewhere than on Windows, the mode must be exactly read and write for the owner, so any
        // further permission fails the test and names the file.
        foreach (var file in Directory.GetFiles(server.DataFolder))
            Assert.True(OperatingSystem.IsWindows()
                || File.GetUnixFileMode(file) == (UnixFileMode.UserRead | UnixFileMode.UserWrite), file);
        await server.DisposeAsync();
    }

    [Fact]
    public async Task Expired_records_are_deleted()
    {
        var server = new TestServer();
        await server.InitializeAsync();
        var (player1, player2) = (await server.NewPlayerAsync(), await server.NewPlayerAsync());
        await player1.RunAsync("SendFriendRequest", new FriendRequestData { userID = player2.Id });
        await player1.RunAsync("GenerateDeepLink");
        await player1.RunAsync("UpdateGameStatus", 0);
        var services = server.Host.Services;
        // Adds up four tables, so a total of 0 means that each of them is empty.
        Task<int> CountRecordsAsync() => services.GetRequiredService<Database>().ReadAsync(connection =>
            connection.ExecuteScalarAsync<int>("""
            SELECT (SELECT COUNT(*) FROM sessions) + (SELECT COUNT(*) FROM notifications)
                + (SELECT COUNT(*) FROM friend_links) + (SELECT COUNT(*) FROM presence)
            """));

        // This first run happens before any time has passed and must leave all six records alone.
        await services.GetRequiredService<Housekeeping>().DeleteExpiredAsync();
        Assert.Equal(6, await CountRecordsAsync());
        // Eight days must exceed the lifetime of every record counted here.
        server.Time.Now += TimeSpan.FromDays(8);
        await services.GetRequiredService<Housekeeping>().DeleteExpiredAsync();
        Assert.Equal(0, await CountRecordsAsync());
        await server.DisposeAsync();
    }
}
