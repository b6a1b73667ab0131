using Korvu.Records.Calls;

namespace Korvu.Server.Client;

/// <summary>The server refused a call.</summary>
public sealed class CallFailedException(CallFailure failure) : Exception(failure.Message)
{
    public CallError Code { get; } = failure.Code;
}
