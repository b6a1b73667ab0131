namespace Korvu.Server.Functions;

/// <summary>The game says that it plays for rank. The rooms have noted it already, so that nobody can forget to.</summary>
public sealed class StartedRankedGame : CloudFunction
{
    public override Task<string> RunAsync(string playerId, string parameter) => Task.FromResult("");
}
