/*
 * Checks how a server behaves in operation: reading its status file, reporting its health,
 * protecting its database files and deleting expired records. Each test starts its own TestServer
 * instead of sharing one, because it changes content files, tables or the clock. The status tests
 * work on a temporary copy of the content folder, which WriteStatusFile changes and
 * IsInMaintenanceAsync observes through a player's call.
 */
using System.Net;
using Dapper;
using Korvu.Records.Content;
using Korvu.Server.Storage;
using Korvu.Server.Tests.Rooms;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Tests;

public sealed class ServerOperationTests
{
    /// <summary>
    /// Both texts have the same shape, but the bare word in the second is not a JSON value, so
    /// parsing fails.
    /// </summary>
    const string MaintenanceStatus = "[\n{\"MaintenanceModeEnabled\":true}\n]\n",
        BrokenStatus = "[\n{\"MaintenanceModeEnabled\":perhaps}\n]\n";

    [Fact]
    public async Task A_running_server_reads_a_changed_status_file()
    {
        var contentFolder = CopyContentFolder();
        var server = new TestServer { Options = { ContentFolder = contentFolder } };
        await server.InitializeAsync();
        var player = await server.NewPlayerAsync();
        // This shows that the copied content starts without maintenance, so the later change can
        // only come from the written file.
        Assert.False(await IsInMaintenanceAsync(player));
        WriteStatusFile(contentFolder, MaintenanceStatus, changeNumber: 1);
        Assert.True(await IsInMaintenanceAsync(player));
        // The server stops first, so it cannot look for content files while their folder is being
        // deleted.
        await server.DisposeAsync();
        Directory.Delete(contentFolder, recursive: true);
    }

    [Fact]
    public async Task A_running_server_ignores_a_broken_status_file()
    {
        var contentFolder = CopyContentFolder();
        var server = new TestServer { Options = { ContentFolder = contentFolder } };
        await server.InitializeAsync();
        var player = await server.NewPlayerAsync();
        WriteStatusFile(contentFolder, MaintenanceStatus, changeNumber: 1);
        Assert.True(await IsInMaintenanceAsync(player));
        WriteStatusFile(contentFolder, BrokenStatus, changeNumber: 2);
        // The default content has maintenance off, so a result of true means that the server kept
        // the last readable status instead of falling back to a default.
        Assert.True(await IsInMaintenanceAsync(player));
        await server.DisposeAsync();
        Directory.Delete(contentFolder, recursive: true);
    }

    [Fact]
    public async Task A_server_does_not_start_with_a_broken_status_file()
    {
        var contentFolder = CopyContentFolder();
        var server = new TestServer { Options = { ContentFolder = contentFolder } };
        // This start still sees the intact file and fills in the data folder and database of the
        // options. The second start below reuses those options, so the broken file is what makes
        // it fail.
        await server.InitializeAsync();
        WriteStatusFile(contentFolder, BrokenStatus, changeNumber: 1);
        await Assert.ThrowsAsync<InvalidDataException>(() => GameServer.StartAsync(server.Options));
        await server.DisposeAsync();
        Directory.Delete(contentFolder, recursive: true);
    }

    [Fact]
    public async Task A_server_that_cannot_store_anything_is_not_healthy()
    {
        var server = new TestServer();
        await server.InitializeAsync();
        using var http = new HttpClient();
        async Task<HttpStatusCode> GetHealthAsync() =>
            (await http.GetAsync($"{server.Host.Address}/health")).StatusCode;

        // The healthy answer first shows that the later 503 is caused by the renamed table.
        Assert.Equal(HttpStatusCode.OK, await GetHealthAsync());
        // The health check writes to this table.
        await server.RenameTableAsync("SchemaVersions", "away");
        Assert.Equal(HttpStatusCode.ServiceUnavailable, await GetHealthAsync());
        await server.DisposeAsync();
    }

    [Fact]
    public async Task Other_users_of_the_machine_cannot_read_the_database()
    {
        var server = new TestServer();
        await server.InitializeAsync();
        // Each file directly in the data folder must have exactly the mode 0600, read and write
        // for the owner alone. Windows has no such modes, so there the condition holds without a
        // check. The file name is the failure message.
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
        await player1.CallAndGetTextAsync("SendFriendRequest", new FriendRequestData { userID = player2.Id });
        await player1.CallAndGetTextAsync("GenerateDeepLink");
        await player1.CallAndGetTextAsync("UpdateGameStatus", (int)FriendGameState.InMenus);
        // Taking the services from the host lets the test count rows directly and run the deletion
        // at a chosen moment.
        var services = server.Host.Services;
        Task<int> CountRecordsAsync() => services.GetRequiredService<Database>().ReadAsync(connection =>
            connection.ExecuteScalarAsync<int>("""
            SELECT (SELECT COUNT(*) FROM sessions) + (SELECT COUNT(*) FROM notifications)
                + (SELECT COUNT(*) FROM friend_links) + (SELECT COUNT(*) FROM presence)
            """));

        // Running the deletion before the clock moves proves that it spares records that have not
        // expired.
        await services.GetRequiredService<Housekeeping>().DeleteExpiredDataAsync();
        // The friend request notifies both players, and each has a session. There is also one friend link and one game
        // status.
        Assert.Equal(6, await CountRecordsAsync());
        // The step must be longer than the lifetime of all four kinds of record, because the next
        // count expects none to remain.
        server.Time.Now += TimeSpan.FromDays(8);
        await services.GetRequiredService<Housekeeping>().DeleteExpiredDataAsync();
        Assert.Equal(0, await CountRecordsAsync());
        await server.DisposeAsync();
    }

    /// <summary>
    /// Copies the default content with its subfolders into a new temporary folder, so that a test
    /// can overwrite the status file without changing what other tests read. The caller deletes the
    /// folder.
    /// </summary>
    static string CopyContentFolder()
    {
        var contentFolder = Directory.CreateTempSubdirectory("korvu-content-").FullName;
        foreach (var file in Directory.GetFiles(ContentFiles.DefaultFolder, "*", SearchOption.AllDirectories))
        {
            // The relative path keeps the layout: a file in "server" lands in the "server" folder
            // of the copy, where WriteStatusFile expects it.
            var copy = Path.Combine(contentFolder, Path.GetRelativePath(ContentFiles.DefaultFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        return contentFolder;
    }

    static void WriteStatusFile(string contentFolder, string json, int changeNumber)
    {
        var statusFile = Path.Combine(contentFolder, "server", "ServiceStatus.json");
        File.WriteAllText(statusFile, json);
        // The server notices a change by the file's write time, so each change gets a different time.
        File.SetLastWriteTimeUtc(
            statusFile, new DateTime(2026, 1, 1, 0, minute: changeNumber, 0, DateTimeKind.Utc));
    }

    /// <summary>
    /// Asks for one key only, so Single also checks that the reply holds exactly one value.
    /// </summary>
    static async Task<bool> IsInMaintenanceAsync(TestPlayer player) => RecordJson.Read<ServerStatusData>(
        (await player.CallAsync(new GetTitleData([TitleDataKeys.ServiceStatusData]))).Values.Single())
        .MaintenanceModeEnabled;
}
