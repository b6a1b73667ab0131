using Korvu.Records.Calls;

namespace Korvu.Realtime;

/// <summary>The server has refused a call or could not be reached.</summary>
public sealed class CallFailedException(CallFailure failure) : Exception(failure.Message)
{
    public CallError Code { get; } = failure.Code;
}
