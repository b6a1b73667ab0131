namespace Korvu.Server.Functions;

/// <summary>
/// The game calls this when a ranked match begins. Nothing has to be done, because the server notices that by itself.
/// </summary>
public sealed class StartedRankedGame : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) => Task.FromResult("");
}
