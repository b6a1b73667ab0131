namespace Korvu.Records.Calls;

/// <summary>A request to the server.</summary>
public interface ICall<TReply>;
