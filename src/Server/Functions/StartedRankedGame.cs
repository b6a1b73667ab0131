namespace Korvu.Server.Functions;

/// <summary>Reports that a ranked match has begun. The rooms know this already, so the call changes nothing.</summary>
public sealed class StartedRankedGame : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) => Task.FromResult("");
}
