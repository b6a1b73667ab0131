namespace Korvu.Records.Calls;

/// <summary>A request to the server's account and data service; its type's name is the name of the operation.</summary>
public interface ICall<TReply>;
