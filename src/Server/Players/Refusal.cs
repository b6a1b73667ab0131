using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

/// <summary>A server function that throws a refusal changes nothing. It returns the message and the record.</summary>
public sealed class Refusal(string message, ResultsType result = ResultsType.Failed, object? record = null)
    : Exception(message)
{
    public ResultsType Result { get; } = result;
    public object? Record { get; } = record;
}
