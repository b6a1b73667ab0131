using Korvu.Engine.Storage;
using Korvu.Server;

namespace Korvu.Game.Startup;

/// <summary>Finds the server to play on: the one that the player named, or one that the game starts for him alone.</summary>
static class HomeServer
{
    const string Argument = "--server";
    const string Variable = "KORVU_SERVER";

    /// <summary>The address, as soon as players can sign in there.</summary>
    public static Task<string> FindAddress(IReadOnlyList<string> arguments)
    {
        var named = arguments.SkipWhile(argument => argument != Argument).ElementAtOrDefault(1) ?? System.Environment.GetEnvironmentVariable(Variable);
        return string.IsNullOrWhiteSpace(named) ? Start(Path.Combine(DataFolder.Path, "server")) : Task.FromResult(named);
    }

    /// <summary>Away from the main thread, which has a window to open meanwhile.</summary>
    static Task<string> Start(string dataFolder) =>
        Task.Run(async () => (await GameServer.StartAsync(new ServerOptions { DataFolder = dataFolder })).Address);
}
