namespace Korvu.Server.Functions;

/// <summary>The game calls this function, although the server already knows about the match.</summary>
public sealed class StartedRankedGame : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) => Task.FromResult("");
}
