/*
 * Runs server functions and turns their JSON answers into ResultsData, then into the type the
 * caller wants. Callers use Call or CallThatChangesData and then Result on the reply; both steps
 * rely on Parse, which logs bad JSON and gives null. A missing or unreadable answer ends in
 * ReportServerFailure.
 */
using Newtonsoft.Json;

namespace Korvu.Game.Backend;

static class ServerFunction
{
    /// <summary>
    /// Runs Call inside TrackChange, so a function that changes data must go through here.
    /// </summary>
    public static Task<ResultsData?> CallThatChangesData(string function, object parameter) =>
        ServerService.Server.DataChangeTracker.TrackChange(() => Call(function, parameter));

    /// <summary>
    /// A refusal is shown to the player, unless the reply contains data. Then the caller must handle it.
    /// </summary>
    public static async Task<ResultsData?> Call(string function, object parameter)
    {
        var replyText = await ServerService.Server.ServerScript
            .ExecuteAzureFunctionAsync(function, parameter, _generatePlayStreamEvent: false).ConfigureAwait(false);
        var reply = replyText is null ? null : Parse<ResultsData>(replyText);
        if (reply is null)
            ReportServerFailure();
        else if (reply is { results: not ResultsType.Success, returningData: "" })
            ServerCall.MarkCurrentAsRefused(reply.failedMessage);
        return reply;
    }

    /// <summary>
    /// As an extension method it also accepts a null reply, which gives null like a refusal.
    /// Success with unreadable data is reported as a server failure.
    /// </summary>
    public static T? Result<T>(this ResultsData? reply) where T : class
    {
        if (reply is not { results: ResultsType.Success })
            return null;
        if (Parse<T>(reply.returningData) is { } result)
            return result;
        ReportServerFailure();
        return null;
    }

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

    public static void ReportServerFailure()
    {
        Log.Error("Server Result Null");
        NoInternetHandler.NotifyOfNoInternet();
        ServerCall.MarkCurrentAsFailed();
    }
}
