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
    public async Task Maintenance_is_announced_without_a_restart_and_a_broken_file_is_ignored()
    {
        var content = Directory.CreateTempSubdirectory("korvu-content-");
        foreach (var file in Directory.GetFiles(ContentFiles.DefaultFolder, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(content.FullName, Path.GetRelativePath(ContentFiles.DefaultFolder, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }
        var notice = Path.Combine(content.FullName, "server", "ServiceStatus.json");
        void Announce(string text, int minute)
        {
            File.WriteAllText(notice, text);
            File.SetLastWriteTimeUtc(notice, new DateTime(2026, 1, 1, 0, minute, 0, DateTimeKind.Utc));
        }

        var server = new TestServer { Options = { ContentFolder = content.FullName } };
        await server.InitializeAsync();
        var player = await server.NewPlayerAsync();
        async Task<bool> IsClosedAsync() => RecordJson.Read<ServerStatusData>(
            (await player.CallAsync(new GetTitleData([TitleDataKeys.ServiceStatusData]))).Values.Single()).MaintenanceModeEnabled;

        Assert.False(await IsClosedAsync());
        Announce("[\n{\"MaintenanceModeEnabled\":true}\n]\n", 1);
        Assert.True(await IsClosedAsync());
        Announce("[\n{\"MaintenanceModeEnabled\":perhaps}\n]\n", 2);
        Assert.True(await IsClosedAsync());

        await Assert.ThrowsAsync<InvalidDataException>(() => GameServer.StartAsync(server.Options));
        await server.DisposeAsync();
        content.Delete(recursive: true);
    }

    [Fact]
    public async Task A_server_that_cannot_store_anything_is_not_healthy()
    {
        var server = new TestServer();
        await server.InitializeAsync();
        using var http = new HttpClient();
        async Task<HttpStatusCode> AskAsync() => (await http.GetAsync($"{server.Game.Address}/health")).StatusCode;

        Assert.Equal(HttpStatusCode.OK, await AskAsync());
        await server.RenameTableAsync("SchemaVersions", "away");
        Assert.Equal(HttpStatusCode.ServiceUnavailable, await AskAsync());
        await server.DisposeAsync();
    }

    [Fact]
    public async Task Other_users_of_the_machine_cannot_read_the_database()
    {
        var server = new TestServer();
        await server.InitializeAsync();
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
        var (one, two) = (await server.NewPlayerAsync(), await server.NewPlayerAsync());
        await one.RunAsync("SendFriendRequest", new FriendRequestData { userID = two.Id });
        await one.RunAsync("GenerateDeepLink");
        await one.RunAsync("UpdateGameStatus", 0);
        var services = server.Game.Services;
        Task<int> CountAsync() => services.GetRequiredService<Database>().ReadAsync(connection => connection.ExecuteScalarAsync<int>("""
            SELECT (SELECT COUNT(*) FROM sessions) + (SELECT COUNT(*) FROM notifications) + (SELECT COUNT(*) FROM friend_links)
                + (SELECT COUNT(*) FROM presence)
            """));

        await services.GetRequiredService<Housekeeping>().DeleteExpiredAsync();
        Assert.Equal(6, await CountAsync());
        server.Time.Now += TimeSpan.FromDays(8);
        await services.GetRequiredService<Housekeeping>().DeleteExpiredAsync();
        Assert.Equal(0, await CountAsync());
        await server.DisposeAsync();
    }
}
