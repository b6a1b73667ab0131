using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

/// <summary>Ends a function without changing anything. The message goes to the caller, and with it what he has to know to ask better.</summary>
public sealed class Refusal(string message, ResultsType result = ResultsType.Failed, object? record = null) : Exception(message)
{
    public ResultsType Result { get; } = result;
    public object? Record { get; } = record;
}
