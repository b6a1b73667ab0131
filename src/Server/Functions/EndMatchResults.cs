using Korvu.Server.Matches;
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Called when the player's game reports the end of a match. Returns the result and the rewards.</summary>
public sealed class EndMatchResults(MatchResults results) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        EndMatchRequestData report;
        try
        {
            report = Request.Read<EndMatchRequestData>(parameter);
        }
        catch (JsonException)
        {
            // A report that cannot be read must not claim a victory.
            report = new() { playerDisconnected = true };
        }
        var answer = RecordJson.Write(await results.ReportAsync(playerId, report));
        return RecordJson.Write(new ResultsData { returningData = answer });
    }
}
