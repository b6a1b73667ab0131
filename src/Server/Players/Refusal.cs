using static Korvu.Records.Backend.PlayfabDataClasses;

namespace Korvu.Server.Players;

/// <summary>Ends a function without changing anything. The message goes to the caller.</summary>
public sealed class Refusal(string message, ResultsType result = ResultsType.Failed) : Exception(message)
{
    public ResultsType Result { get; } = result;
}
