using Korvu.Records.Calls;

namespace Korvu.Realtime;

public sealed class CallFailedException(CallFailure failure) : Exception(failure.Message)
{
    public CallError Code { get; } = failure.Code;
}
