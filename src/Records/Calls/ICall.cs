namespace Korvu.Records.Calls;

/// <summary>A request to the server. The name of its type is the name of the operation.</summary>
public interface ICall<TReply>;
