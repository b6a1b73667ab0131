using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

/// <summary>
/// A server function that throws a refusal changes nothing. The game receives the message and, if there is one, the
/// record, for example the current decks.
/// </summary>
public sealed class Refusal(string message, ResultsType result = ResultsType.Failed, object? record = null)
    : Exception(message)
{
    public ResultsType Result { get; } = result;
    public object? ReturnedRecord { get; } = record;
}
