using Newtonsoft.Json;

namespace Korvu.Game.Backend;

/// <summary>Calls those functions of the server that answer with <see cref="ResultsData"/>.</summary>
static class ServerFunction
{
    /// <summary>Like <see cref="Query"/>, but for functions that change data.</summary>
    public static Task<ResultsData?> Run(string function, object parameter) =>
        ServerService.Server.StaleReadGuard.RunChange(() => Query(function, parameter));

    /// <summary>
    /// Calls a function. Returns null if there is no answer. If the server refuses without returning data, the player
    /// sees the reason.
    /// </summary>
    public static async Task<ResultsData?> Query(string function, object parameter)
    {
        var text = await ServerService.Server.ServerScript.ExecuteAzureFunctionAsync(function, parameter, false)
            .ConfigureAwait(false);
        var reply = text is null ? null : Parse<ResultsData>(text);
        if (reply is null)
            ReportNoAnswer();
        else if (reply is { results: not ResultsType.Success, returningData: "" })
            ServerCall.StoreRefusal(reply.failedMessage);
        return reply;
    }

    /// <summary>Returns the data in a successful answer. If there is none, returns null.</summary>
    public static T? Result<T>(this ResultsData? reply) where T : class
    {
        if (reply is not { results: ResultsType.Success })
            return null;
        if (Parse<T>(reply.returningData) is { } result)
            return result;
        ReportNoAnswer();
        return null;
    }

    /// <summary>Parses a JSON text. Returns null if it is invalid.</summary>
    public static T? Parse<T>(string text) where T : class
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
        ServerCall.StoreServerFailure();
    }
}
