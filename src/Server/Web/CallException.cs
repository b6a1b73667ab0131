using Korvu.Records.Calls;

namespace Korvu.Server.Web;

/// <summary>Thrown to refuse a call. The caller receives the code and the message.</summary>
public sealed class CallException(CallError code, string message) : Exception(message)
{
    public CallError Code { get; } = code;
}
