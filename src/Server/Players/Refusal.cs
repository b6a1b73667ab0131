using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

/// <summary>
/// Ends a function without any changes. The caller receives the message and, if given, the record that helps to correct
/// the request.
/// </summary>
public sealed class Refusal(string message, ResultsType result = ResultsType.Failed, object? record = null)
    : Exception(message)
{
    public ResultsType Result { get; } = result;
    public object? Record { get; } = record;
}
