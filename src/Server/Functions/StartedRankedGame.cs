namespace Korvu.Server.Functions;

/// <summary>Does nothing, because the server itself notices when a ranked match begins.</summary>
public sealed class StartedRankedGame : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) => Task.FromResult("");
}
