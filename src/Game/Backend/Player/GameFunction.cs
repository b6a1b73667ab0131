using Newtonsoft.Json;

namespace Korvu.Game.Backend;

/// <summary>Runs the functions that change the game's state. All of them answer in one envelope.</summary>
static class GameFunction
{
    /// <summary>The answer, also a refusal; null where there was none.</summary>
    public static Task<ResultsData?> Run(string function, object parameter) =>
        ServerService.Server.Freshness.Change(() => Ask(function, parameter));

    /// <summary>
    /// The same for one that changes nothing. A refusal that brings what the game did not know is the game's to answer,
    /// not the player's.
    /// </summary>
    public static async Task<ResultsData?> Ask(string function, object parameter)
    {
        var text = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(function, parameter, false)
            .ConfigureAwait(false);
        var reply = text is null ? null : Read<ResultsData>(text);
        if (reply is null)
            ReportNoAnswer();
        else if (reply is { results: not ResultsType.Success, returningData: "" })
            ServerCall.NoteRefusal(reply.failedMessage);
        return reply;
    }

    /// <summary>What a granted request brought; null where it was refused.</summary>
    public static T? Result<T>(this ResultsData? reply) where T : class
    {
        if (reply is not { results: ResultsType.Success })
            return null;
        if (Read<T>(reply.returningData) is { } result)
            return result;
        ReportNoAnswer();
        return null;
    }

    /// <summary>A record, or null where the text is none.</summary>
    public static T? Read<T>(string text) where T : class
    {
        try
        {
            return RecordJson.Read<T>(text);
        }
        catch (JsonException error)
        {
            Log.Error($"The server's answer cannot be read: {error.Message}");
            return null;
        }
    }

    public static void ReportNoAnswer()
    {
        Log.Error("Server Result Null");
        NoInternetHandler.NotifyOfNoInternet();
        ServerCall.NoteNoAnswer();
    }
}
