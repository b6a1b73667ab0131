using Korvu.Records.Calls;

namespace Korvu.Server.Web;

/// <summary>Refuses a call. The caller receives the reason.</summary>
public sealed class CallException(CallError code, string message) : Exception(message)
{
    public CallError Code { get; } = code;
}
