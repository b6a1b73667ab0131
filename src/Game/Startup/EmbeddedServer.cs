using Korvu.Engine.Storage;
using Korvu.Server;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Korvu.Game.Startup;

/// <summary>
/// Finds the server to play on: either one that the player has specified, or a new one inside the game.
/// </summary>
static class EmbeddedServer
{
    const string AddressOption = "--server";
    const string AddressVariable = "KORVU_SERVER";

    /// <summary>Returns the server's address, for a new server as soon as players can sign in.</summary>
    public static Task<string> FindOrStart(IReadOnlyList<string> arguments)
    {
        var address = arguments.SkipWhile(argument => argument != AddressOption).ElementAtOrDefault(1)
            ?? System.Environment.GetEnvironmentVariable(AddressVariable);
        return !string.IsNullOrWhiteSpace(address) ? Task.FromResult(address)
            // Runs on another thread, because the main thread opens the window in the meantime.
            : Task.Run(static async () => (await StartAsync(Path.Combine(DataFolder.Path, "server"))).Address);
    }

    public static Task<GameServer> StartAsync(string dataFolder) =>
        GameServer.StartAsync(new ServerOptions { DataFolder = dataFolder },
            static server => server.Services.AddSingleton<IHostLifetime, EmbeddedLifetime>());

    /// <summary>
    /// Keeps the server running until the game ends. By default, signals such as Ctrl+C would stop the server while the
    /// game still needs it.
    /// </summary>
    sealed class EmbeddedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
