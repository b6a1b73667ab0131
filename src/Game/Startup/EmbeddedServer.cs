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
    const string Argument = "--server";
    const string EnvironmentVariable = "KORVU_SERVER";

    /// <summary>Returns the address as soon as players can sign in.</summary>
    public static Task<string> FindAddress(IReadOnlyList<string> arguments)
    {
        var address = arguments.SkipWhile(argument => argument != Argument).ElementAtOrDefault(1)
            ?? System.Environment.GetEnvironmentVariable(EnvironmentVariable);
        return !string.IsNullOrWhiteSpace(address) ? Task.FromResult(address)
            // Runs on another thread, because the main thread opens the window in the meantime.
            : Task.Run(static async () => (await StartAsync(Path.Combine(DataFolder.Path, "server"))).Address);
    }

    /// <summary>Starts a server for this process only.</summary>
    public static Task<GameServer> StartAsync(string dataFolder) =>
        GameServer.StartAsync(new ServerOptions { DataFolder = dataFolder },
            static server => server.Services.AddSingleton<IHostLifetime, EmbeddedLifetime>());

    /// <summary>
    /// Keeps the server running as long as the game. By default, a server would react to the signals that are meant to
    /// end the game.
    /// </summary>
    sealed class EmbeddedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
