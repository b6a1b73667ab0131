using Korvu.Records.Calls;

namespace Korvu.Realtime;

/// <summary>The server refused a call.</summary>
public sealed class CallFailedException(CallFailure failure) : Exception(failure.Message)
{
    public CallError Code { get; } = failure.Code;
}
