using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

/// <summary>
/// Ends a server function without any changes. The player's game receives the message and the record, for example the
/// current decks if the request was based on older ones.
/// </summary>
public sealed class Refusal(string message, ResultsType result = ResultsType.Failed, object? record = null)
    : Exception(message)
{
    public ResultsType Result { get; } = result;
    public object? Record { get; } = record;
}
