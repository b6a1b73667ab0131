using Korvu.Engine.Storage;
using Korvu.Server;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Korvu.Game.Startup;

/// <summary>A server inside the game, for players who have not specified another server.</summary>
static class EmbeddedServer
{
    const string AddressOption = "--server";
    const string AddressEnvironmentVariable = "KORVU_SERVER";

    public static Task<string> GetAddressOrStartAsync(IReadOnlyList<string> arguments)
    {
        var address = arguments.SkipWhile(argument => argument != AddressOption).ElementAtOrDefault(1)
            ?? System.Environment.GetEnvironmentVariable(AddressEnvironmentVariable);
        return !string.IsNullOrWhiteSpace(address) ? Task.FromResult(address)
            // The server starts on another thread, because the main thread opens the window in the meantime.
            : Task.Run(static async () => (await StartAsync(Path.Combine(DataFolder.Path, "server"))).Address);
    }

    public static Task<GameServer> StartAsync(string dataFolder) =>
        GameServer.StartAsync(new ServerOptions { DataFolder = dataFolder },
            static server => server.Services.AddSingleton<IHostLifetime, EmbeddedLifetime>());

    /// <summary>Ignores signals such as Ctrl+C, which would stop the server before the game ends.</summary>
    sealed class EmbeddedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
