using Korvu.Engine.Storage;
using Korvu.Server;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Korvu.Game.Startup;

/// <summary>
/// Finds the server to play on: the one that the player named, or one that the game starts for him alone.
/// </summary>
static class HomeServer
{
    const string Argument = "--server";
    const string Variable = "KORVU_SERVER";

    /// <summary>The address, as soon as players can sign in there.</summary>
    public static Task<string> FindAddress(IReadOnlyList<string> arguments)
    {
        var named = arguments.SkipWhile(argument => argument != Argument).ElementAtOrDefault(1)
            ?? System.Environment.GetEnvironmentVariable(Variable);
        return !string.IsNullOrWhiteSpace(named) ? Task.FromResult(named)
            // Away from the main thread, which has a window to open meanwhile.
            : Task.Run(static async () => (await StartAsync(Path.Combine(DataFolder.Path, "server"))).Address);
    }

    /// <summary>A server for this process alone.</summary>
    public static Task<GameServer> StartAsync(string dataFolder) =>
        GameServer.StartAsync(new ServerOptions { DataFolder = dataFolder },
            static server => server.Services.AddSingleton<IHostLifetime, Guest>());

    /// <summary>
    /// Lives as long as the game does. A server by itself would take the signals that are meant to end the game.
    /// </summary>
    sealed class Guest : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
