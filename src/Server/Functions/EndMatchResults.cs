using Korvu.Server.Matches;
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Receives a player's report of a match, and returns the result and the rewards.</summary>
public sealed class EndMatchResults(MatchResults results) : CloudFunction
{
    public override async Task<string> RunAsync(string playerId, string parameter)
    {
        EndMatchRequestData report;
        try
        {
            report = RequestReader.Read<EndMatchRequestData>(parameter);
        }
        catch (JsonException)
        {
            // An unreadable report counts like a disconnection, which is never a victory.
            report = new() { playerDisconnected = true };
        }
        var answer = RecordJson.Write(await results.HandleReportAsync(playerId, report));
        return RecordJson.Write(new ResultsData { returningData = answer });
    }
}
