using Newtonsoft.Json;

namespace Korvu.Game.Backend;

/// <summary>Calls the server's functions, which all answer in the same format.</summary>
static class GameFunction
{
    /// <summary>Calls a function that changes data. Returns null if there is no answer.</summary>
    public static Task<ResultsData?> Run(string function, object parameter) =>
        ServerService.Server.StaleReadGuard.Change(() => Query(function, parameter));

    /// <summary>
    /// Calls a function that only reads data. If the server refuses, the player is notified, unless the answer contains
    /// data for the caller.
    /// </summary>
    public static async Task<ResultsData?> Query(string function, object parameter)
    {
        var text = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(function, parameter, false)
            .ConfigureAwait(false);
        var reply = text is null ? null : Read<ResultsData>(text);
        if (reply is null)
            ReportNoAnswer();
        else if (reply is { results: not ResultsType.Success, returningData: "" })
            ServerCall.StoreRefusal(reply.failedMessage);
        return reply;
    }

    /// <summary>Returns the result of a successful call, or null if the server has refused.</summary>
    public static T? Result<T>(this ResultsData? reply) where T : class
    {
        if (reply is not { results: ResultsType.Success })
            return null;
        if (Read<T>(reply.returningData) is { } result)
            return result;
        ReportNoAnswer();
        return null;
    }

    /// <summary>Returns null if the text is not valid.</summary>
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
        ServerCall.StoreNoAnswer();
    }
}
