using Korvu.Server.Matches;
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Ends the current match and returns its results and rewards.</summary>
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
            report = new() { playerDisconnected = true };
        }
        var answer = RecordJson.Write(await results.ReportAsync(playerId, report));
        return RecordJson.Write(new ResultsData { returningData = answer });
    }
}
