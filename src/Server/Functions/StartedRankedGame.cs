namespace Korvu.Server.Functions;

/// <summary>Called when a ranked match has begun. Does nothing, because the server already knows this.</summary>
public sealed class StartedRankedGame : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) => Task.FromResult("");
}
