/*
 * Checks the limits that keep a server usable under load: connections per address, sign-ins per
 * minute, players at once, messages per client and repeated errors in the console. The tests set
 * small limits through the options or send far more than is allowed, and then check both the
 * refusal and what must keep working. All but the formatter test start a real server and reach it
 * over HTTP or SignalR.
 */
using System.Collections.Concurrent;
using Microsoft.AspNetCore.SignalR.Client;
using Microsoft.Extensions.Logging;
using Microsoft.Extensions.Logging.Abstractions;

namespace Korvu.Server.Tests;

public sealed class OverloadProtectionTests
{
    [Fact]
    public async Task One_address_can_have_only_a_limited_number_of_open_connections()
    {
        // With 100 clients asking at once, exactly 20 must get an answer, neither more nor fewer.
        var server = new TestServer { Options = { ConnectionsPerAddress = 20 } };
        await server.InitializeAsync();
        // Each client keeps its connection open after the answer.
        var clients = Enumerable.Range(0, 100).Select(_ => new HttpClient()).ToList();
        var answers = await Task.WhenAll(clients.Select(IsAnsweredAsync));
        Assert.Equal(20, answers.Count(isAnswered => isAnswered));

        foreach (var client in clients)
            client.Dispose();
        // The server needs a moment to notice that the connections are closed.
        using var newClient = new HttpClient();
        // Closed connections must free their places, or the new client would be refused forever.
        // The loop gives up after 1000 tries with pauses of 20 ms, so after 20 seconds or more.
        for (var tries = 0; !await IsAnsweredAsync(newClient); tries++)
        {
            Assert.True(tries < 1000);
            await Task.Delay(20);
        }
        await server.DisposeAsync();

        // A refused connection and an error status both raise HttpRequestException and count as
        // not answered. Any other exception fails the test.
        async Task<bool> IsAnsweredAsync(HttpClient client)
        {
            try
            {
                await client.GetStringAsync(server.Host.Address + "/health");
                return true;
            }
            catch (HttpRequestException)
            {
                return false;
            }
        }
    }

    [Fact]
    public async Task Players_behind_a_trusted_load_balancer_have_separate_sign_in_limits()
    {
        var server = new TestServer { Options = { SignInsPerMinute = 2, Balancers = "10.0.0.0/8, 127.0.0.1" } };
        await server.InitializeAsync();
        // Each call uses a new device ID and a new HttpClient, so the forwarded address is what
        // successive calls have in common.
        async Task<bool> SignInAsync(string playerAddress)
        {
            using var http = new HttpClient();
            http.DefaultRequestHeaders.Add("X-Forwarded-For", playerAddress);
            try
            {
                await new BackendConnection(http, server.Host.Address)
                    .CallAsync(new SignInWithDevice($"Device-{Guid.NewGuid()}", CreateAccount: true));
                return true;
            }
            catch (CallFailedException refusal) when (refusal.Code == CallError.TooManyCalls)
            {
                return false;
            }
        }

        foreach (var (address, isAllowed) in new[] { ("192.0.2.1", true), ("192.0.2.1", true),
            ("192.0.2.1", false), ("192.0.2.2", true) })
            Assert.Equal(isAllowed, await SignInAsync(address));
        await server.DisposeAsync();
    }

    [Fact]
    public async Task A_full_server_refuses_connections_but_stays_healthy()
    {
        // A limit of 0 makes the server full from the start, so no players have to connect first.
        var server = new TestServer { Options = { PlayersAtOnce = 0 } };
        await server.InitializeAsync();
        using var http = new HttpClient();
        Assert.Equal(System.Net.HttpStatusCode.ServiceUnavailable,
            (await http.GetAsync(server.Host.Address + RoomEndpoint.Path)).StatusCode);
        Assert.Equal("Healthy", await http.GetStringAsync(server.Host.Address + "/health"));
        await server.DisposeAsync();
    }

    [Fact]
    public async Task A_client_that_sends_too_much_is_disconnected_without_filling_the_log()
    {
        var folder = Directory.CreateTempSubdirectory("korvu-flood-");
        var log = new RecordingLogger();
        var options = new ServerOptions { DataFolder = folder.FullName };
        // The block disposes the server before the log is checked, so lines written while it shuts
        // down count too.
        await using (var server = await GameServer.StartAsync(options, builder => builder.Logging.AddProvider(log)))
        {
            await using var client = new HubConnectionBuilder().WithUrl(server.Address + RoomEndpoint.Path)
                .AddMessagePackProtocol(format => format.SerializerOptions = RealtimeFormat.Options).Build();
            // Cancelled when the connection closes, which also ends a send that is still waiting.
            var disconnected = new CancellationTokenSource();
            client.Closed += _ => disconnected.CancelAsync();
            await client.StartAsync();
            const string roomUpdateRequest = nameof(IRoomService.RequestNewerRoomAsync);
            // The loop has no other end than an exception, from the closed connection or from the
            // cancelled token, so any type is accepted.
            await Assert.ThrowsAnyAsync<Exception>(async () =>
            {
                while (true)
                    await client.SendAsync(roomUpdateRequest, 1L, disconnected.Token);
            });
        }
        Assert.Empty(log.Lines);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void An_error_that_repeats_does_not_fill_the_console()
    {
        var (formatter, console) = (new ErrorFormatter(), new StringWriter());
        var fault = new LogEntry<string>(LogLevel.Error, "", default, "A fault", null, (state, _) => state);
        // Split returns one piece more than there are errors: 20 errors give 21 pieces, and 40
        // errors over two minutes give 41. The lower bound of 2 requires at least one written
        // error.
        for (var i = 0; i < 10_000; i++)
            formatter.Write(fault, null, console);
        // At most 20 errors are written per minute. 50 leaves enough room if the test lasts into a second minute.
        Assert.InRange(console.ToString().Split("A fault").Length, 2, 50);
    }

    /// <summary>
    /// Acts as provider and logger at once, so the lines of all categories end up in one queue. The
    /// queue is concurrent because server threads may log at the same time.
    /// </summary>
    sealed class RecordingLogger : ILoggerProvider, ILogger
    {
        public ConcurrentQueue<string> Lines { get; } = [];

        public ILogger CreateLogger(string categoryName) => this;

        public IDisposable? BeginScope<TState>(TState state) where TState : notnull => null;

        public bool IsEnabled(LogLevel logLevel) => true;

        public void Log<TState>(
            LogLevel level, EventId id, TState state, Exception? error, Func<TState, Exception?, string> formatter) =>
            Lines.Enqueue(formatter(state, error));

        public void Dispose() { }
    }
}
