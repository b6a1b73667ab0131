namespace Korvu.Records.Calls;

/// <summary>A request to the server. It is sent to an address such as <c>/call/GetAccount</c>.</summary>
public interface ICall<TReply>;
