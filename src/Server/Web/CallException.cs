using Korvu.Records.Calls;

namespace Korvu.Server.Web;

/// <summary>Refuses a call for a reason that the caller is told.</summary>
public sealed class CallException(CallError code, string message) : Exception(message)
{
    public CallError Code { get; } = code;
}
