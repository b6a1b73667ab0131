/*
 * Runs the calls that read or change one player. RunAsync reads the request, passes Run to
 * PlayerStore.ChangeAsync and turns the result into JSON through WriteAnswer; a subclass supplies
 * Run and may replace the reading and the writing. Refusals and unreadable JSON also end in
 * WriteAnswer, while other exceptions reach the caller.
 */
using Korvu.Server.Players;
using Newtonsoft.Json;
using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Functions;

/// <summary>Changes only the caller's own data, and nothing if a <see cref="Refusal"/> is thrown.</summary>
public abstract class PlayerFunction<TRequest>(PlayerStore players) : CloudFunction
{
    public sealed override async Task<string> RunAsync(string playerId, string parameter)
    {
        try
        {
            // Reading stays inside the try, so that bad JSON becomes a Failed answer.
            var request = ReadRequest(parameter);
            return WriteAnswer(ResultsType.Success,
                await players.ChangeAsync(playerId, player => Run(player, request)));
        }
        catch (Refusal refusal)
        {
            return WriteAnswer(refusal.Result, refusal.ReturnedRecord, refusal.Message);
        }
        catch (JsonException)
        {
            return WriteAnswer(ResultsType.Failed, record: null, "The request cannot be read.");
        }
    }

    /// <summary>
    /// Runs inside the player change. The returned record is serialized only after it, and null
    /// means that there is nothing to return.
    /// </summary>
    protected abstract object? Run(Player player, TRequest request);

    protected virtual TRequest ReadRequest(string parameter) => RequestReader.Read<TRequest>(parameter);

    /// <summary>
    /// The record becomes a JSON string inside the outer JSON, so returningData has to be parsed
    /// separately.
    /// </summary>
    protected virtual string WriteAnswer(ResultsType results, object? record, string message = "") =>
        RecordJson.Write(new ResultsData
        {
            results = results,
            failedMessage = message,
            returningData = record == null ? "" : RecordJson.Write(record),
        });
}

/// <summary>Changes only the caller's own data, and nothing if a <see cref="Refusal"/> is thrown.</summary>
public abstract class PlayerFunction(PlayerStore players) : PlayerFunction<object?>(players)
{
    protected abstract object? Run(Player player);

    protected sealed override object? Run(Player player, object? request) => Run(player);

    protected sealed override object? ReadRequest(string parameter) => null;
}
